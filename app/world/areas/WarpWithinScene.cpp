/*
 * Moves a player who enters the PlayerZone on the same owner to the tuned position and rotation.
 */
#include "app/world/areas/WarpWithinScene.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"

namespace Zorvan {

void WarpWithinScene::OnCreate() {
  Owner()->GetOrAdd<PlayerZone>()->OnEntered.Subscribe(this, [this](Ref<CharacterBase> player) {
    player->AvatarController()->Warp(_destination, _rotation);
    // Given the character again after the warp, so the camera is set from the new place.
    MainSystem::Instance()->CharacterCameraManager->SetCharacter(player);
  });
}

}  // namespace Zorvan
