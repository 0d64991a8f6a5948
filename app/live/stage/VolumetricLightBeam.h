#pragma once

#include "engine/assets/Element.h"
#include "engine/render/Gradient.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

// A spotlight's light in the air. Its renderer has the shape "beam" and the shader "Beam".
class VolumetricLightBeam : public Component {
 public:
  // From the lamp to where the light is lost.
  Gradient ColorGradient;
  // Of the beam's core, and of the haze around it.
  float IntensityInside = 1, IntensityOutside = 1;

 protected:
  void OnEnabled() override;
  void OnEachFrame() override;

 private:
  ELEMENT(MeshRenderer, _meshRenderer);
};

}  // namespace Zorvan
