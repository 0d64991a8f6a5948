/*
 * Shared tools for the camera views: a priority switch for virtual cameras, a culling switch for
 * avatars, and the player's look input in degrees.
 */
#include "app/avatar/camera/CameraViewController.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/core/input/InputManager.h"
#include "app/core/util/ZorvanLayers.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/render/Camera.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr int ActivePriority = 10;
constexpr int IdlePriority = 1;
// For a drag across the screen's shorter side; the look action reports half of the way.
constexpr Vector2 DragDegrees{2 * 160, 2 * 100};

}  // namespace

void CameraViewController::SetManager(Ref<CharacterCameraManager> manager) {
  Manager = manager;
}

void CameraViewController::SetVirtualCameraEnable(VirtualCamera& virtualCamera, bool isEnable) {
  virtualCamera.SetPriority(isEnable ? ActivePriority : IdlePriority);
}

void CameraViewController::SetCullingAllAvatar(bool isCulling) {
  // A reference into the main camera, so the change takes effect there; bits outside PlayerMask
  // stay as they are. Manager must have been set before.
  int& mask = Manager->MainCamera()->CullingMask;
  mask = isCulling ? mask & ~ZorvanLayers::PlayerMask : mask | ZorvanLayers::PlayerMask;
}

Vector2 CameraViewController::LookInput() {
  const MainSystem* system = MainSystem::Instance();
  if (!system || !system->InputManager) return {};
  const Vector2 look = system->InputManager->Actions().Player.Look.Value();
  const Screen& screen = Screen::Current();
  // With a shorter side of 1080, a reported look of 540 to the right gives 540 * 320 / 1080 = 160
  // degrees, and 540 upwards gives 100.
  const Vector2 degrees = DragDegrees / std::min(screen.Width(), screen.Height());
  return {look.X * degrees.X, look.Y * degrees.Y};
}

}  // namespace Zorvan
