/*
 * Refresh() sets all three observable sizes from the way the screen lies; lying, dialogs share the
 * main size, upright they have a smaller one.
 */
#include "app/ui/layout/ReferenceResolutionManager.h"

#include "engine/window/Screen.h"

namespace Zorvan {

void ReferenceResolutionManager::Refresh() {
  const bool isLandscape = Screen::Current().IsLandscape();
  _resolution.Set(isLandscape ? Vector2{2436, 1125} : Vector2{1125, 2436});
  _dialogResolution.Set(isLandscape ? Vector2{2436, 1125} : Vector2{956, 2048});
  _fadeCanvasResolution.Set(isLandscape ? Vector2{2048, 946} : Vector2{946, 2048});
}

}  // namespace Zorvan
