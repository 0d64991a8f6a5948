#include "app/events/expo/pavilion/PanelView.h"

#include "app/core/MainSystem.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void PanelView::Show(SceneObject& panel) {
  panel.SetActive(true);
  if (IsOpen()) return;
  _hold = PlayerHold::Take();
  MainSystem::Instance()->AddBackKeyCover(this, &PanelView::GoBack);
}

void PanelView::Hide(SceneObject& panel) {
  if (IsOpen()) panel.SetActive(false);
  LetGo();
}

void PanelView::LetGo() {
  if (!IsOpen()) return;
  _hold = {};
  if (MainSystem::IsInstance()) MainSystem::Instance()->RemoveBackKeyCover(this);
}

}  // namespace Zorvan
