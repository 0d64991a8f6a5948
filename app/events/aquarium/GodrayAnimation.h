#pragma once

#include "engine/assets/Element.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

// Lets the pattern of light that falls through the water drift and turn.
class GodrayAnimation : public Component {
 protected:
  void OnPhysicsStep() override;

 private:
  ELEMENT(Renderer, _volumetricCookie);
  // Degrees a second about the light's own way, its object's z axis.
  TUNED(float, _rotateSpeed, 0);
  // Widths of the pattern a second.
  TUNED(Vector2, _slideSpeed, Vector2());
  TUNED(float, _defaultSpeedBias, 0.1f);

  Vector2 _translation;
};

}  // namespace Zorvan
