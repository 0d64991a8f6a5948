#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

// What people sit down to watch: a screen, or where somebody performs. The camera of whoever sits
// near it turns there, however the seat stands.
//   node performer_1
//     Spectacle
class Spectacle : public Component {
 public:
  // The level way to the closest one before somebody who sits.
  static std::optional<Vector3> SeenFrom(const SceneObject& guest);
};

}  // namespace Zorvan
