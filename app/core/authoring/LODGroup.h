#pragma once

#include <vector>

#include "app/core/authoring/Renderer.h"

namespace Zorvan {

// Shows fewer details of an object, and at last nothing, the smaller it is on the screen.
class LODGroup : public Component {
 public:
  struct Level {
    // Shown while the object takes more than this part of the screen's height.
    float ScreenHeight = 0;
    std::vector<Ref<Renderer>> Renderers;
  };

  std::vector<Level> Levels;
  // What the height on the screen is measured by: the longest side, and the middle in the object's
  // own space.
  float Size = 1;
  Vector3 Center;

  void RecalculateBounds();
};

namespace LODUtility {

// Hides the whole object once it takes less than this part of the screen's height. An object that
// has a group keeps it, and one that shows nothing gets none.
void AddSingleLODGroup(SceneObject& root, float cullRatio, float minimumSize = 0);

}  // namespace LODUtility

}  // namespace Zorvan
