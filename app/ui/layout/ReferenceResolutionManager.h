#pragma once

#include "engine/core/Stream.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

// The reference sizes of the app's canvases, by the way the screen lies.
class ReferenceResolutionManager {
 public:
  // After every turn of the screen.
  void Refresh();

  ObservableValue<Vector2>& Resolution() { return _resolution; }
  ObservableValue<Vector2>& DialogResolution() { return _dialogResolution; }
  ObservableValue<Vector2>& FadeCanvasResolution() { return _fadeCanvasResolution; }

 private:
  ObservableValue<Vector2> _resolution;
  ObservableValue<Vector2> _dialogResolution;
  ObservableValue<Vector2> _fadeCanvasResolution;
};

}  // namespace Zorvan
