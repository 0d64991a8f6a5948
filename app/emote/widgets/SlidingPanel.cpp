/*
 * Moves a sheet between the bottom edge of the screen and a place below it, with a sound each way.
 * OnCreate measures the sheet and sets both ends of the slide, so it has to run before the slides
 * do. The close button and, after HideWithPose, a change of the player's pose both lead to
 * HideAsync.
 */
#include "app/emote/widgets/SlidingPanel.h"

#include <stdexcept>

#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {
constexpr float ShadowReach = 60;
}

void SlidingPanel::OnCreate() {
  auto* sheet = RectTransform::Of(_slideAnimation->Owner());
  // Read before the anchors change, since the size delta counts from them. With both anchors at
  // the bottom, the delta's height is the full height.
  const float height = sheet->Height();
  sheet->SetAnchors({0, 0}, {1, 0});
  sheet->SetSizeDelta({0, height});
  // The hidden place lies further down by the shadow's reach: a sheet 400 high goes to -460, so no
  // shadow is left on the screen.
  _slideAnimation->Initialize({0, 0}, {0, -height - ShadowReach});
  _closeButton->OnClick.AddListener([this] { HideAsync().Forget(); });
}

Task<> SlidingPanel::SlideInAsync(CancelToken token) {
  PlaySe(Se::MenuOpen);
  co_await _slideAnimation->SlideInAsync(token);
  // One that was taken away meanwhile must not count as open.
  if (!Owner()->IsActiveSelf()) throw Canceled();
}

Task<> SlidingPanel::SlideOutAsync(CancelToken token, bool playsSound) {
  if (playsSound) PlaySe(Se::MenuClose);
  // A second tap would open something where the panel has gone.
  const Ref<CanvasGroup> touches = Owner()->GetOrAdd<CanvasGroup>();
  touches->BlocksTouches = false;
  // Gives the touches back however the slide ends, also when it is cancelled. The panel may be
  // destroyed meanwhile, hence the check.
  const AtEnd gone([touches] {
    if (touches) touches->BlocksTouches = true;
  });
  co_await _slideAnimation->SlideOutAsync(token);
}

void SlidingPanel::HideWithPose() {
  // Ends the former subscription first, so repeated calls don't pile up, and without a player none
  // is left over.
  _pose.Dispose();
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (!player) return;
  _pose = player->ObjectInteractTypeObservable().SubscribeChanges(
      this, [this] { HideAsync().Forget(); });
}

Task<> SlidingPanel::ButtonSelectHideInternalAsync(CancelToken) {
  throw std::logic_error("not implemented: this panel is not hidden by a choice");
  // Never reached, but it makes this a coroutine, so the throw happens inside the task's body.
  co_return;
}

}  // namespace Zorvan
