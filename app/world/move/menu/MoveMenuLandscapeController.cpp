/*
 * Moves the same two list objects between their portrait parent and the landscape slots as the
 * orientation changes, so there is no second copy to keep in step.
 */
#include "app/world/move/menu/MoveMenuLandscapeController.h"

#include "app/ui/global/GlobalUIManager.h"
#include "engine/ui/Image.h"

namespace Zorvan {

void MoveMenuLandscapeController::OnCreate() {
  // Must be read before the first move, since the parent may be a landscape slot afterwards.
  _blocks = _cityContent->Parent();
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { FollowScreen(); });
}

void MoveMenuLandscapeController::FollowScreen() {
  const bool isLandscape = GlobalUIManager::IsScreenLandscape();
  ActiveLandscape(isLandscape);
  if (isLandscape) {
    GetScrollContent();
  } else {
    _cityContent->SetParent(&*_blocks, false);
    _recommentLiveContent->SetParent(&*_blocks, false);
  }
  // Only the image's alpha changes, so the list object stays active; without an Image nothing is
  // done.
  if (auto* ground = _recommentLiveContent->Get<Image>()) ground->SetAlpha(isLandscape ? 0 : 1);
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
