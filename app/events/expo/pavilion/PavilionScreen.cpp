#include "app/events/expo/pavilion/PavilionScreen.h"

#include "app/core/MainSystem.h"
#include "app/ui/UIManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/core/Needed.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void PavilionScreen::OnCreate() {
  _canvas = Owner()->Add<Canvas>();
  // As large as what everybody else in the city says, so that it leaves the listener in sight.
  MainSystem::Instance()->UIManager->ReferenceResolutions.Resolution().Subscribe(
      this, [this](Vector2 resolution) { _canvas->SetReferenceResolution(resolution); });
  _canvas->SortOrder = UiLayers::AdditiveViews - 1;
  GlobalUIManager::Current().orientation.Subscribe(
      this, [this](ScreenOrientation orientation) { LayOut(orientation); });
}

// Where the screen lies, a performer's LIVE switch has the middle.
void PavilionScreen::LayOut(ScreenOrientation orientation) {
  constexpr float BesideLive = -520, SizeBesideLive = 0.88f;
  const bool isUpright = orientation == ScreenOrientation::Portrait;
  const bool isBesideLive = !isUpright && SignedIn::Character().IsLiver();
  RectTransform::Of(_hud)->SetAnchoredPosition(
      {isBesideLive ? BesideLive : 0, isUpright ? -250.0f : -30.0f});
  _hud->SetLocalScale(Vector3::One() * (isBesideLive ? SizeBesideLive : 1));
  RectTransform::Of(_dock)->Stretch(0, 0, 0, isUpright ? 480 : 60);
}

void PavilionScreen::OnEachFrame() {
  Needed(*this, _canvas.Get()).SetEnabled(!viewManager().HasOtherView());
}

}  // namespace Zorvan
