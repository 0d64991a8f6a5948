/*
 * Films a character from one of two places into a render texture. Create builds the camera
 * switched off, and SetActivate turns it on. Each late frame places it around the current target,
 * pulls it in front of walls and points it at the target. ChangeView steps to the next place.
 */
#include "app/karaoke/singview/KaraokeWipeCameraController.h"

#include <array>

#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "engine/core/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"

namespace Zorvan {

namespace {

// As the singer's listeners stand: z points the way that they look.
constexpr std::array<Vector3, 2> CameraOffsets{{{0, 0.28f, -1.1f}, {0, 0.23f, 1.52f}}};
constexpr float FieldOfView = 54, NearClip = 0.05f, WallMargin = 0.1f;

}  // namespace

KaraokeWipeCameraController* KaraokeWipeCameraController::Create(SceneObject* parent) {
  SceneObject* object = SceneObject::Create("KaraokeWipeCamera", parent);
  auto* wipe = object->Add<KaraokeWipeCameraController>();
  auto* camera = object->Add<Camera>();
  camera->FieldOfView = FieldOfView;
  camera->NearClip = NearClip;
  // Draws every layer except the nameplates.
  camera->CullingMask = ~Layers::GetMask({"Nameplate"});
  camera->Target = RenderTexture::Create(Width, Height);
  wipe->_wipeCamera = camera;
  // Must follow the assignment of _wipeCamera, which it uses.
  wipe->SetActivate(false);
  return wipe;
}

const std::shared_ptr<RenderTexture>& KaraokeWipeCameraController::wipeRenderTexture() const {
  return _wipeCamera->Target;
}

// Without a character the old target stays. It never waits, so OnLateFrame can use the target
// right after the call.
Task<> KaraokeWipeCameraController::SetCharacterAsync(Ref<CharacterBase> character,
                                                      CharacterCameraOptions) {
  if (!character) co_return;
  _target = character->CameraLookTarget();
  // ChangeView adds one, so a new character starts with the first view.
  _currentIndex = -1;
  ChangeView();
}

void KaraokeWipeCameraController::SetActivate(bool isActivate) {
  _wipeCamera->SetEnabled(isActivate);
}

void KaraokeWipeCameraController::ChangeView() {
  _currentIndex = (_currentIndex + 1) % static_cast<int>(CameraOffsets.size());
}

void KaraokeWipeCameraController::OnLateFrame() {
  if (!_wipeCamera->IsEnabled()) return;
  // The user has another body after each lost connection.
  if (!_target) SetCharacterAsync(PlayerDataManager::Current().PlayerCharacter, {}).Forget();
  // There may be no player character yet; the next frame tries again.
  if (!_target) return;
  const Vector3 offset = CameraOffsets[_currentIndex];
  // Height is dropped so that a tilted target does not raise or lower the camera.
  const Vector3 forward = _target->Forward().WithY(0).Normalized();
  // Z is subtracted: -1.1 puts the camera 1.1 in front of the target, 1.52 puts it behind.
  const Vector3 eye = _target->Position() - forward * offset.Z + Vector3::Up() * offset.Y;
  // A wall behind the camera stays there.
  const Vector3 way = eye - _target->Position();
  static const int walls =
      Layers::GetMask({"BackGroundObject", "RoomFloor", "RoomWall", "RoomCeiling"});
  // The ray reaches 0.1 past the camera's place. A wall at 0.8 brings the camera to 0.7; one at
  // 0.35 would give 0.25, so the lower limit of 0.3 holds.
  float distance = way.Length();
  if (const auto wall = Physics::Raycast({_target->Position(), way}, distance + WallMargin, walls,
                                         QueryTriggers::Ignore))
    distance = std::max(wall->Distance - WallMargin, 0.3f);
  const Vector3 place = _target->Position() + way.Normalized() * distance;
  Owner()->SetPositionAndRotation(place, Quaternion::LookRotation(_target->Position() - place));
}

}  // namespace Zorvan
