#include "app/live/stage/VolumetricLightBeam.h"

#include <algorithm>

namespace Zorvan {

// A timeline shows it after the hooks of the frame. Until the next it would be white.
void VolumetricLightBeam::OnEnabled() {
  _meshRenderer->SetEnabled(false);
}

void VolumetricLightBeam::OnEachFrame() {
  const float core = std::max(IntensityInside, 0.f), haze = std::max(IntensityOutside, 0.f);
  // What is dark costs nothing.
  _meshRenderer->SetEnabled(core + haze > 0.004f);
  Material& light = *_meshRenderer->OwnMaterial();
  const Color near = ColorGradient.Evaluate(0), far = ColorGradient.Evaluate(1);
  light.SetColor("_Color", near.WithAlpha(near.A * core));
  light.SetColor("_ColorOuter", far.WithAlpha(far.A * haze));
}

}  // namespace Zorvan
