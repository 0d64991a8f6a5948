#pragma once

// Balls that move with a bone and that hair and cloth stay out of.
//
//   auto* group = thigh->Add<SpringBoneColliderGroup>();
//   group->Colliders = {{.Offset = {0, -0.1f, 0}, .Radius = 0.07f}};
//   skirt->ColliderGroups.push_back(group);

#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class SpringBoneColliderGroup : public Component {
 public:
  // In the space of the group's object.
  struct Sphere {
    Vector3 Offset;
    float Radius = 0;
  };

  std::vector<Sphere> Colliders;
};

}  // namespace Zorvan
