#include "engine/camera/CameraSystem.h"

#include "engine/camera/CameraBrain.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

AppStatic<CameraSystem> TheSystem;

}  // namespace

CameraSystem& CameraSystem::Current() {
  return *TheSystem;
}

CameraSystem::CameraSystem() {
  App::Current().OnPhase(FramePhase::Cameras, [this] { Advance(); });
}

void CameraSystem::Advance() {
  VirtualCamera* leading = nullptr;
  const auto rank = [](const VirtualCamera& camera) {
    return std::pair(camera._priority, camera._turn);
  };
  VirtualCameras.ForEach([&](VirtualCamera& camera) {
    if (!leading || rank(camera) > rank(*leading)) leading = &camera;
  });
  Brains.ForEach(
      [&](CameraBrain& brain) { brain.Advance(App::Current().Time().Delta(), leading); });
}

}  // namespace Zorvan
