#pragma once

#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

class SceneObject;

// Where the controls of a view stand while the screen is held one way. A marker below it is called
// like its control, with "Place" behind it; those below its child "pov" count in the close-up only,
// and go before the others there.
class RiddleRoomRotateUIPosition : public Component {
 public:
  // Moves the controls to their markers.
  void Set(bool isPov);

 private:
  struct RelativeObjectPos {
    bool IsPov = false;
    Ref<SceneObject> PositionObj, TargetObj;
  };

  void OnCreate() override;
  void AddMarkers(const SceneObject& parent, bool isPov);

  std::vector<RelativeObjectPos> _relativeObjects;
};

}  // namespace Zorvan
