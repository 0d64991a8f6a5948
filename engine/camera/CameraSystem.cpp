/*
 * Finds the leading virtual camera for each listed brain in the Cameras phase of a frame, and has
 * the brain advance with it, or with null if there is none.
 */
#include "engine/camera/CameraSystem.h"

#include "engine/camera/CameraBrain.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"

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
  const auto rank = [](const VirtualCamera& camera) {
    // Pairs compare the priority first and `_turn` only when it is equal: (10, 1) beats (5, 9),
    // which beats (5, 2).
    return std::pair(camera._priority, camera._turn);
  };
  Brains.ForEach([&](CameraBrain& brain) {
    VirtualCamera* leading = nullptr;
    VirtualCameras.ForEach([&](VirtualCamera& camera) {
      if (brain.Rig && !camera.Owner()->IsBelow(brain.Rig)) return;
      if (!leading || rank(camera) > rank(*leading)) leading = &camera;
    });
    brain.Advance(App::Current().Time().Delta(), leading);
  });
}

}  // namespace Zorvan
