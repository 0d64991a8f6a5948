#pragma once

#include <vector>

#include "engine/math/Quaternion.h"

namespace Zorvan {

// The values of all that a rig moves, in the order of its channels.
struct Pose {
  struct Node {
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale = Vector3::One();
  };

  std::vector<Node> Nodes;
  std::vector<float> Shapes;

  // Channels that only one of the two has stay as they are.
  void MixTowards(const Pose& other, float share);
  // Takes over the channels that it lacks.
  void Extend(const Pose& other);
};

}  // namespace Zorvan
