#pragma once

#include "app/live/stage/VolumetricLightBeam.h"

namespace Zorvan {

// Gives a row of beams one colour and lets them pulse together.
class VolumetricLightGroupController : public Component {
 public:
  // The beams take it at once.
  void SetColorGradient(const Gradient& gradient);

 protected:
  void OnFirstFrame() override;
  void OnPhysicsStep() override;

 private:
  ELEMENT_LIST(VolumetricLightBeam, _volumetricLights, 1);
  TUNED(Gradient, _colorGradient, Gradient());
  TUNED(float, _intensityInside, 1);
  TUNED(float, _intensityOutside, 1);
  TUNED(float, _intensityMultiply, 1);
  // At 0 they shine steadily at half of their intensity.
  TUNED(float, _amplitude, 1);
  TUNED(float, _amplitudeSpeed, 1);
};

}  // namespace Zorvan
