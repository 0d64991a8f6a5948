#pragma once

#include "engine/math/Quaternion.h"

namespace Zorvan {

struct CameraLens {
  // Degrees from the top of the picture to its bottom.
  float FieldOfView = 60;
  float NearClip = 0.1f;
  float FarClip = 1000;
};

// One view of the world.
struct CameraState {
  Vector3 Position;
  Quaternion Rotation;
  CameraLens Lens;
};

}  // namespace Zorvan
