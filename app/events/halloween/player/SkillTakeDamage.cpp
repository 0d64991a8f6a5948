/*
 * Plays the stumble after a hit and then makes the player invincible for InvincibleSecondsTime.
 * Active first publishes the hit, which ends the interruptible skills that listen, and only then
 * starts its own motion through StumbleAsync.
 */
#include "app/events/halloween/player/SkillTakeDamage.h"

#include "app/core/MainSystem.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/media/photos/CameraView.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

void SetEmoteButtonInteractable(bool isInteractable) {
  if (!MainSystem::IsInstance() || !MainSystem::Instance()->GlobalUIManager) return;
  if (auto* camera = MainSystem::Instance()->ViewManager->GetMainView<CameraView>())
    camera->SetEmoteButtonInteractable(isInteractable);
  GlobalUIManager::Current().SetEmoteButtonInteractable(isInteractable);
}

}  // namespace

// Not interruptible, so an emote can't break it off and it never listens to its own event.
SkillTakeDamage::SkillTakeDamage(HalloweenPlayer& controller)
    : SkillBase(controller, "TakeDamage", false), _controller(&controller) {}

Task<> SkillTakeDamage::Active(CancelToken token) {
  if (!CanBegin() || _controller->Invincible) co_return;
  InterruptByTakeDamage.Publish();
  co_await StumbleAsync(token);
  _controller->Invincible = true;
  co_await Delay(InvincibleSecondsTime, token);
  // The player may be gone by the end of the wait.
  if (_controller) _controller->Invincible = false;
}

Task<> SkillTakeDamage::StumbleAsync(CancelToken token) {
  // Asked once beforehand, so that the guard below needs no controller when it runs.
  const bool isLocal = _controller->IsLocal();
  if (isLocal) SetEmoteButtonInteractable(false);
  // Also when a lost connection takes the avatar away meanwhile.
  const AtEnd over([isLocal] {
    if (isLocal) SetEmoteButtonInteractable(true);
  });
  HoldCharacter();
  co_await SkillBase::Active(token);
  ReleaseCharacter();
}

}  // namespace Zorvan
