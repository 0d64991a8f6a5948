/*
 * Scrolls the light cookie's texture offset and turns its object in every physics step, both
 * scaled by the step's length and one shared bias.
 */
#include "app/events/aquarium/GodrayAnimation.h"

#include "engine/core/App.h"

namespace Zorvan {

void GodrayAnimation::OnPhysicsStep() {
  const float step = *_defaultSpeedBias * static_cast<float>(App::Current().Time().PhysicsDelta);
  _translation = _translation + *_slideSpeed * step;
  _volumetricCookie->Properties().SetVector("_Offset", {_translation.X, _translation.Y, 0, 0});
  if (*_rotateSpeed != 0) _volumetricCookie->Owner()->Rotate({0, 0, *_rotateSpeed * step});
}

}  // namespace Zorvan
