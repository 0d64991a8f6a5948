#include "app/events/expo/pavilion/PavilionScreen.h"

#include "app/ui/layout/UiLayers.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

void PavilionScreen::OnCreate() {
  _canvas = Owner()->Add<Canvas>();
  _canvas->SortOrder = UiLayers::AdditiveViews - 1;
}

void PavilionScreen::OnEachFrame() {
  const bool isShown = !viewManager().HasOtherView();
  if (_canvas->IsEnabled() != isShown) _canvas->SetEnabled(isShown);
}

}  // namespace Zorvan
