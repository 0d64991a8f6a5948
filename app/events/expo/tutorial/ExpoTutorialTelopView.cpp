/*
 * Shows the caption of the tour and follows its source: each new text slides in at the place of
 * the last, and the view closes once the source completes. Outside a replay, texts marked for
 * resuming are also saved as progress.
 */
#include "app/events/expo/tutorial/ExpoTutorialTelopView.h"

#include "app/events/expo/ZivazExpoUtils.h"
#include "app/masterdata/Localized.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

constexpr float BALLOON_INIT_POSITION = 300;
constexpr double CaptionSlideSeconds = 0.3;

}  // namespace

Task<> ExpoTutorialTelopView::InitAsync(const Params& params, CancelToken) {
  _source = params.TutorialTextSource;
  // A source that is already done has nothing to show, and CanCloseView and the closing loop rely
  // on there being one.
  if (!_source || _source->IsCompleted()) throw Canceled();
  _isResumeEnable = !params.IsReplay;
  DisplayBackButton(false);
  // It can be read beside what is lit up.
  Owner()->GetOrAdd<Canvas>()->SortOrder = UiLayers::GlobalUi + 2;
  _source->Subscribe(this,
                     [this](const MasterExpoTutorialText& text) { OnMessageTextChanged(text); });
  CloseWithSourceAsync().Forget();
  co_return;
}

void ExpoTutorialTelopView::OnMessageTextChanged(const MasterExpoTutorialText& tutorialText) {
  _messageText->SetText(Localized(tutorialText.Text, tutorialText.TextEn));
  auto* rect = RectTransform::Of(&*_telopBase);
  auto* group = _telopBase->GetOrAdd<CanvasGroup>();
  // As way runs from 0 to 1 the caption slides in and fades up: x is 300 at 0, 150 at 0.5 and 0 at
  // 1. Y stays as laid out.
  Animate(this, CaptionSlideSeconds, [rect, group](float way) {
    rect->SetAnchoredPosition({BALLOON_INIT_POSITION * (1 - way), rect->AnchoredPosition().Y});
    group->Alpha = way;
  });
  if (_isResumeEnable && tutorialText.ResumeFlag) {
    ZivazExpoUtils::SaveExpoTutorialProgressAsync(tutorialText, {}).Forget();
  }
}

Task<> ExpoTutorialTelopView::CloseWithSourceAsync() {
  const CancelToken token = LifeToken();
  const auto isFree = [this] {
    return _source->IsCompleted() &&
           viewManager().PeekViewType() == ViewClass::Of<ExpoTutorialTelopView>();
  };
  // Nothing happens while another change is under way.
  for (;; co_await CloseViewAsync()) co_await WaitUntil(isFree, token);
}

}  // namespace Zorvan
