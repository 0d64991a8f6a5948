#include "engine/camera/CameraStage.h"

#include <cmath>

namespace Zorvan {

float CameraShot::CatchUp(float dampSeconds) const {
  // After that time a hundredth of the way is left.
  return IsCut || dampSeconds <= 0 ? 1 : 1 - std::pow(0.01f, Seconds / dampSeconds);
}

}  // namespace Zorvan
