#include "app/world/interactables/StandUp.h"

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/core/PlayerDataManager.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/animation/Animator.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

void StandUp() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (!player) return;
  EndUses(player);
  // The way up from a seat too: it would be shown elsewhere.
  if (!HasFreeHands(player)) player->BreakOffEmote();
}

void EndUses(Ref<CharacterBase> character) {
  if (!character) return;
  // Also what has been hidden meanwhile: it would stay taken.
  for (auto* thing : App::Current().Scenes().FindAll<InteractableObject>(true))
    if (thing->User() == character) thing->Interrupt();
}

// Whoever cleans up a street stands there in a way of their own.
bool HasFreeHands(const Ref<CharacterBase>& character) {
  const Ref<CharacterAvatar> body = character ? character->CharacterAvatar : nullptr;
  // The motion of what they use may still be loading.
  if (!body || !body->Animator || character->IsObjectInteracting()) return false;
  const AnimatorName state = body->Animator->CurrentState().Name;
  return state == ZorvanMotion::DefaultState || state == ZorvanMotion::CleanState;
}

}  // namespace Zorvan
