#include "app/events/expo/pavilion/PanelView.h"

#include "app/core/MainSystem.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/TakesTaps.h"

namespace Zorvan {

class PanelView::BackKey : public Component {
 public:
  explicit BackKey(PanelView* view) : _view(view) {}
  void OnBackKey() {
    // The side menu and its like lie above the panel.
    if (GlobalUIManager::Current().BackButtonPressHandle()) return PlaySe(Se::Cancel);
    _view->GoBack();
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
  _hold = PlayerHold::Take();
  auto* backKey = panel.Add<BackKey>(this);
  _backKey = backKey;
  MainSystem::Instance()->AddBackKeyCover(backKey, &BackKey::OnBackKey);
}

void PanelView::Hide(SceneObject& panel) {
  if (IsOpen()) panel.SetActive(false);
  LetGo();
}

void PanelView::LetGo() {
  _hold = {};
  if (_backKey) Destroy(_backKey.Get());
}

}  // namespace Zorvan
