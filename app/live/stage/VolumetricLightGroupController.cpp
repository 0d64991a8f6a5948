/*
 * Passes one gradient to a row of beams and sets their intensity from a shared sine of real time
 * in each physics step.
 */
#include "app/live/stage/VolumetricLightGroupController.h"

#include <cmath>

#include "engine/core/App.h"
#include "engine/core/Living.h"

namespace Zorvan {

void VolumetricLightGroupController::SetColorGradient(const Gradient& gradient) {
  _colorGradient.Set(gradient);
  for (VolumetricLightBeam* beam : Living(_volumetricLights)) beam->ColorGradient = gradient;
}

void VolumetricLightGroupController::OnFirstFrame() {
  SetColorGradient(_colorGradient);
  // Otherwise the beams would keep their own intensity until the first physics step.
  OnPhysicsStep();
}

void VolumetricLightGroupController::OnPhysicsStep() {
  const double phase = App::Current().Time().RealTime() * _amplitudeSpeed;
  // An amplitude of 0.5 moves this between 0.25 and 0.75.
  const float dark = _amplitude * static_cast<float>(std::sin(phase)) * 0.5f + 0.5f;
  for (VolumetricLightBeam* beam : Living(_volumetricLights)) {
    beam->IntensityInside = _intensityMultiply * _intensityInside * (1 - dark);
    beam->IntensityOutside = _intensityMultiply * _intensityOutside * (1 - dark);
  }
}

}  // namespace Zorvan
