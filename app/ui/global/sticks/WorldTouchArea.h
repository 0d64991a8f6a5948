#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

// The empty screen behind all controls. It catches no touch, so that the world's own canvases and
// the mouse's look stay reachable; it follows a finger that no canvas has taken, and tells the
// click listener beside it.
class WorldTouchArea : public Component {
 public:
  // A finger that moves here turns the view, as the mouse does anyway.
  bool TurnsView = true;

 protected:
  void OnEachFrame() override;
  void OnDisabled() override;

 private:
  void Look(Vector2 delta);

  std::optional<PointerEvent> _press;
  bool _isLooking = false;
};

}  // namespace Zorvan
