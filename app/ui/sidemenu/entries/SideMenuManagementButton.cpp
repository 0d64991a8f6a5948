/*
 * Shows the entry only if the management view has pages, opens that view upright, and counts new
 * gifts on the badge.
 */
#include "app/ui/sidemenu/entries/SideMenuManagementButton.h"

#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/SideMenuManagementView.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void SideMenuManagementButton::OnInitialize() {
  _isOpenView = true;
  SetActive(SideMenuManagementView::HasPages());
}

Task<> SideMenuManagementButton::OpenAsync() {
  // The hold stays in this coroutine's frame until the view's task has ended.
  const UprightHold upright = co_await GlobalUIManager::Current().TurnUprightAsync();
  co_await OpenViewAsync<SideMenuManagementView>();
}

void SideMenuManagementButton::UpdateNoticeIcon() {
  _noticeBadge->SetCount(SignedIn::Character().GiftInventory.NewReceivedGiftIds().size());
}

}  // namespace Zorvan
