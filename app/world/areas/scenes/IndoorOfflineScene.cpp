/*
 * Opens a room without a session: after the base setup and the view, the player's own character is
 * created, dressed and handed to the user and the camera. PlaceCharacterAsync is static and does
 * the whole placing, so other places without a session can use it.
 */
#include "app/world/areas/scenes/IndoorOfflineScene.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/RoomCharacter.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/realtime/avatars/LiveCharacterTapController.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/world/areas/views/AreaMainViews.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> IndoorOfflineScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = ParamsAs<SceneParams>(param);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  co_await viewManager().ChangeViewAsync<IndoorOfflineMainView>({}, {}, token);
  co_await PlaceCharacterAsync(params->MasterArea, params->SpawnPoint, token);
}

Task<Ref<RoomCharacter>> IndoorOfflineScene::PlaceCharacterAsync(
    Box<MasterArea> area, TransformPoint spawnPoint, CancelToken token,
    CharacterCameraOptions cameraOptions) {
  const Ref<RoomCharacter> character = Characters::Create<RoomCharacter>();
  // Puts the object at the spawn point before the avatar loads, so it doesn't wait elsewhere.
  spawnPoint.Apply(*character->Owner());
  co_await character->InitializeAsync(SignedIn::Character().Avatar, token);
  // Its first frame sets it up for a private room.
  co_await NextFrame(token);

  const Ref<DefaultAvatarController> controller = character->AvatarController();
  // These settings must follow the frame awaited above, or its private room setup could override
  // them.
  controller->SetEnableNavmesh(true);
  controller->SetAllowRun(true);
  controller->SetSceneMoveSpeed(area->RunningSpeed, area->WalkingSpeed);
  character->Owner()->GetOrAdd<LiveCharacterTapController>();
  // Set once more through the controller, which by now has the navmesh enabled.
  controller->SetPosAndRot(spawnPoint.Position, spawnPoint.Rotation);
  // Control comes only once speeds and position are set, so the user can't move a half prepared
  // character.
  character->SetUserControlCharacter(true);
  character->SetAvatarControllerActive(true);
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(character, cameraOptions);
  co_return character;
}

}  // namespace Zorvan
