/*
 * Puts a BackKey on the panel when it is shown, which takes the back key and settles in each frame
 * whether the player is held. _backKey also marks this view as the open one, which lets several
 * views share a panel.
 */
#include "app/events/expo/pavilion/PanelView.h"

#include "app/core/MainSystem.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/TakesTaps.h"

namespace Zorvan {

class PanelView::BackKey : public Component {
 public:
  explicit BackKey(PanelView* view) : _view(view) {}
  void OnBackKey() { _view->GoBack(); }

 protected:
  void OnEachFrame() override {
    // A BackKey that its view has already dropped must not hold the player again.
    if (_view && _view->_backKey == this) _view->HoldPlayer();
  }

 private:
  Ref<PanelView> _view;
};

bool PanelView::IsInSight() const {
  return _backKey && TakesTaps(*_backKey->Owner());
}

void PanelView::Show(SceneObject& panel) {
  panel.SetActive(true);
  if (IsOpen()) return;
  auto* backKey = panel.Add<BackKey>(this);
  _backKey = backKey;
  MainSystem::Instance()->AddBackKeyCover(backKey, &BackKey::OnBackKey);
  HoldPlayer();
}

void PanelView::HoldPlayer() {
  const bool isCovered = MainSystem::Instance()->ViewManager->HasOtherView();
  // Acts just when the two are at odds: covered but held lets go, uncovered and not held takes
  // hold.
  if (isCovered == static_cast<bool>(_hold)) _hold = isCovered ? PlayerHold() : PlayerHold::Take();
}

void PanelView::Hide(SceneObject& panel) {
  // A view that isn't open leaves the panel alone, since another may be using it.
  if (IsOpen()) panel.SetActive(false);
  LetGo();
}

void PanelView::LetGo() {
  _hold = {};
  // Emptied before the component is destroyed, so IsOpen is false at once and a second call finds
  // nothing to do.
  if (const Ref<Component> backKey = std::exchange(_backKey, nullptr)) Destroy(backKey.Get());
}

}  // namespace Zorvan
