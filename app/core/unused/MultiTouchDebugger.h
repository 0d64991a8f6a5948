#pragma once

#include <vector>

#include "app/core/SingletonComponent.h"
#include "engine/input/Input.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// Makes a pinch out of one finger: a second one mirrors it through a point above the middle of the
// screen. For trying out gestures with a mouse.
class MultiTouchDebugger : public SingletonComponent<MultiTouchDebugger> {
 public:
  // Marks the mirror's centre; not needed.
  Ref<Image> DebugCenterPoint;

  // Adds the finger and its mirror image. A finger that leaves has none but itself.
  void CalcDebugPinchInput(const Touch& touch);
  const std::vector<Vector2>& Touches() const { return _touches; }
  // The points add up until whoever reads them forgets them.
  void Clear() { _touches.clear(); }

 protected:
  void OnFirstFrame() override;

 private:
  Vector2 _center;
  std::vector<Vector2> _touches;
};

}  // namespace Zorvan
