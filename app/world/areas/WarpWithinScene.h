#pragma once

#include "engine/assets/Element.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

// Beside a trigger: puts the player who walks into it somewhere else in the scene.
class WarpWithinScene : public Component {
 protected:
  void OnCreate() override;

 private:
  TUNED(Vector3, _destination, Vector3());
  TUNED(Quaternion, _rotation, Quaternion());
};

}  // namespace Zorvan
