#pragma once

#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// A part of a room's shell that the editor hides while it stands in the way of the view.
class RoomExteriorController : public Component {
 public:
  Vector3 NormalFloor() const { return Owner()->TransformDirection(_normal); }
  Vector3 NormalCeil() const { return Owner()->TransformDirection(_normalCeil); }

 private:
  TUNED(Vector3, _normal, Vector3());
  TUNED(Vector3, _normalCeil, Vector3());
};

}  // namespace Zorvan
