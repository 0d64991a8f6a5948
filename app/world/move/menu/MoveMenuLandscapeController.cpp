#include "app/world/move/menu/MoveMenuLandscapeController.h"

#include "app/ui/global/GlobalUIManager.h"
#include "engine/ui/Image.h"

namespace Zorvan {

void MoveMenuLandscapeController::OnCreate() {
  const bool isLandscape = GlobalUIManager::IsScreenLandscape();
  ActiveLandscape(isLandscape);
  if (!isLandscape) return;
  GetScrollContent();
  if (auto* ground = _recommentLiveContent->Get<Image>()) ground->SetAlpha(0);
}

void MoveMenuLandscapeController::ActiveLandscape(bool active) {
  _landscapeView->SetActive(active);
  _portraitView->SetActive(!active);
}

void MoveMenuLandscapeController::GetScrollContent() {
  _cityContent->SetParent(_cityContentContainer, false);
  _recommentLiveContent->SetParent(_recommentLiveContentContainer, false);
}

}  // namespace Zorvan
