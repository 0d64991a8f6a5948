/*
 * Slides a caption in while it fades in, then waits for its hide button and deactivates the
 * object. Callers await ShowAsync first and WaitForHideAsync after it. The talk key goes through
 * the same button, so both ways out end the same wait.
 */
#include "app/events/expo/doctor/TelopController.h"

#include "app/events/EventsTexts.h"
#include "app/npc/people/TalkKey.h"
#include "app/text/LocalizedText.h"
#include "engine/core/Tween.h"

namespace Zorvan {

namespace {

constexpr float SlideFrom = 300;
constexpr double SlideInSeconds = 0.3;

}  // namespace

void TelopController::OnCreate() {
  LocalizedText::Show(_messageText, Texts::StampCardReportTelopText);
}

Task<> TelopController::ShowAsync(CancelToken token) {
  SetActive(true);
  auto* base = RectTransform::Of(&*_messageBase);
  auto* group = Owner()->GetOrAdd<CanvasGroup>();
  return Animate(this, SlideInSeconds,
                 [base, group](float way) {
                   // At way 0 it stands 300 to the side and unseen, at 0.5 it is at 150 and half
                   // visible, at 1 in place.
                   base->SetAnchoredPosition({SlideFrom * (1 - way), base->AnchoredPosition().Y});
                   group->Alpha = way;
                 })
      .Wait(token);
}

Task<> TelopController::WaitForHideAsync(CancelToken token) {
  co_await _hideButton->WaitForClick(token);
  Hide();
}

void TelopController::OnEachFrame() {
  TalkKey::PressNext(*_hideButton);
}

}  // namespace Zorvan
