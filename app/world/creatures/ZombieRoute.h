#pragma once

#include <vector>

#include "engine/core/SceneObject.h"

namespace Zorvan {

// The points that a figure walks along.
class ZombieRoute : public Component {
 public:
  std::vector<Ref<SceneObject>> positionList;
  // Round and round instead of there and back, for those who heed it.
  bool IsLoop = false;
};

}  // namespace Zorvan
