#include "app/events/expo/pavilion/PavilionScreen.h"

#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void PavilionScreen::OnCreate() {
  _canvas = Owner()->Add<Canvas>();
  _canvas->SortOrder = UiLayers::AdditiveViews - 1;
  GlobalUIManager::Current().orientation.Subscribe(
      this, [this](ScreenOrientation orientation) { LayOut(orientation); });
}

void PavilionScreen::LayOut(ScreenOrientation orientation) {
  const float bottom = orientation == ScreenOrientation::Portrait ? 400 : 50;
  RectTransform::Of(_dock)->Stretch(0, 0, 0, bottom);
}

void PavilionScreen::OnEachFrame() {
  const bool isShown = !viewManager().HasOtherView();
  if (_canvas->IsEnabled() != isShown) _canvas->SetEnabled(isShown);
}

}  // namespace Zorvan
