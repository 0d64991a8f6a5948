/*
 * Shows the menu button only if the signed-in character is a performer, and opens LiverInfoView
 * from it.
 */
#include "app/live/visitors/SideMenuOfficialUserVisitorInfoButton.h"

#include "app/live/menu/LiverInfoView.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void SideMenuOfficialUserVisitorInfoButton::OnInitialize() {
  _isOpenView = true;
  SetActive(SignedIn::Character().IsLiver());
}

Task<> SideMenuOfficialUserVisitorInfoButton::OpenAsync() {
  // The hold lives until this task ends, so it spans the whole opening of the view.
  const UprightHold upright = co_await GlobalUIManager::Current().TurnUprightAsync();
  co_await OpenViewAsync<LiverInfoView>();
}

}  // namespace Zorvan
