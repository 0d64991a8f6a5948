/*
 * Works out how large a unit of the control canvas is in the world.
 */
#include "app/ui/global/nameplates/ScreenUnit.h"

#include <cmath>

#include "app/ui/global/GlobalUIManager.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

float ScreenUnitAtOneMetre(const Camera& camera) {
  // At 60 degrees, 1080 pixels and a scale factor of 2: 1.155 * 2 / 1080, about 0.0021 metres.
  const float seenHeight = 2 * std::tan(camera.FieldOfView / 2 * Math::ToRadians);
  return seenHeight * GlobalUIManager::Current().ControlCanvas()->ScaleFactor() /
         static_cast<float>(camera.PixelHeight());
}

}  // namespace Zorvan
