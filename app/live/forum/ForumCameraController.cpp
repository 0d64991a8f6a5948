/*
 * Films a stage through the virtual cameras found below its owner. One real camera with a
 * CameraBrain, made at creation, serves them all; switching means hiding the object of one virtual
 * camera and showing that of the next. While active it hides the player's body, and Deactivate
 * settles anew whether the body is seen.
 */
#include "app/live/forum/ForumCameraController.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "engine/camera/CameraBrain.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/render/Camera.h"

namespace Zorvan {

void ForumCameraController::OnCreate() {
  for (VirtualCamera* camera : Owner()->AllInChildren<VirtualCamera>(true)) {
    _cameras.emplace_back(camera->Owner());
  }
  SceneObject* eye = SceneObject::Create("StageEye", Owner());
  eye->Tag = Camera::MainTag;
  _mainCamera = eye->Add<Camera>();
  // Taken over once, at creation, from the camera that the player uses.
  _mainCamera->Settings() =
      MainSystem::Instance()->CharacterCameraManager->MainCamera()->Settings();
  auto* brain = eye->Add<CameraBrain>();
  brain->Rig = Owner();
  // No blend: a switch is a cut.
  brain->BlendSeconds = 0;
  Deactivate();
}

// Who films is not in the picture. A lost connection brings them a new body.
void ForumCameraController::OnLateFrame() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (player && player->IsAvatarVisible()) player->SetHiddenByCamera(true);
}

void ForumCameraController::Activate() {
  SetActive(true);
  Show(0);
}

void ForumCameraController::Deactivate() {
  for (const Ref<SceneObject>& camera : _cameras) camera->SetActive(false);
  SetActive(false);
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  // The player's own camera decides again: in first person the body stays hidden.
  const CharacterCameraMode own = MainSystem::Instance()->CharacterCameraManager->Mode();
  if (player) player->SetHiddenByCamera(own == CharacterCameraMode::FirstPerson);
}

void ForumCameraController::NextCamera() {
  // Wraps round: with 3 cameras, 2 leads to 0.
  Show((_index + 1) % CameraCount());
}

void ForumCameraController::Show(int index) {
  // Off before on, so that showing the current index again still ends with it on.
  _cameras[_index]->SetActive(false);
  _index = index;
  _cameras[_index]->SetActive(true);
}

}  // namespace Zorvan
