#pragma once

#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

// An upright cylinder on its object that agents walk round. It may move every frame.
class NavMeshObstacle : public Component {
 public:
  float Radius = 0.5f;
  float Height = 2;

  // Those that are switched on.
  static const std::vector<NavMeshObstacle*>& All();

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Zorvan
