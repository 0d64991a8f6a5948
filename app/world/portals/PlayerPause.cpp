/*
 * Pauses or resumes the player's character, which is looked up anew at each call, so a replaced
 * character is found too.
 */
#include "app/world/portals/PlayerPause.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"

namespace Zorvan {

void PausePlayer(bool isPaused) {
  const Ref<CharacterBase> player = MainSystem::Instance()->PlayerData->PlayerCharacter;
  if (player) player->Pause(isPaused);
}

}  // namespace Zorvan
