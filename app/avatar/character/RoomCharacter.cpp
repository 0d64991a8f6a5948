/*
 * Sets up a room's character without navigation mesh or running, registers it with the player data
 * and starts the heartbeat.
 */
#include "app/avatar/character/RoomCharacter.h"

#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/PlayerDataManager.h"

namespace Zorvan {

void RoomCharacter::OnFirstFrame() {
  AvatarController()->SetEnableNavmesh(false);
  AvatarController()->SetAllowRun(false);
  PlayerDataManager::Current().Register(this);
  SendRequestApiHeatBeatLoop();
}

}  // namespace Zorvan
