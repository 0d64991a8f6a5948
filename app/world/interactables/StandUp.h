#pragma once

#include "app/world/interactables/InteractableObjectManager.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

// Has the player get up at once, before the app puts them somewhere else. Whoever sits would arrive
// seated, and be back on the bench when they rise; so would one who is just rising.
inline void StandUp() {
  const Ref<CharacterBase> player = InteractableObjectManager::MyPlayerCharacter();
  for (auto* thing : App::Current().Scenes().FindAll<InteractableObject>())
    if (player && thing->User() == player) thing->Interrupt();
}

}  // namespace Zorvan
