#include "app/ui/sidemenu/SideMenuViewBase.h"

#include "app/ui/global/GlobalUIManager.h"

namespace Zorvan {

Task<> SideMenuViewBase::BackButtonActionAsync() {
  // The base ignores these presses, and the menu must not open over a view that stays.
  if (backButtonStandbyEnter || IsBackButtonEnter()) co_return;
  co_await UIViewBase::BackButtonActionAsync();
  if (IsDestroyed()) GlobalUIManager::Current().ReturnToSideMenu();
}

}  // namespace Zorvan
