#include "app/live/visitors/SideMenuOfficialUserVisitorInfoButton.h"

#include "app/core/PlayerDataManager.h"
#include "app/live/menu/LiverInfoView.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"

namespace Zorvan {

void SideMenuOfficialUserVisitorInfoButton::OnInitialize() {
  _isOpenView = true;
  SetActive(playerData().User->CharacterData->IsLiver());
}

Task<> SideMenuOfficialUserVisitorInfoButton::OpenAsync() {
  const UprightHold upright = co_await GlobalUIManager::Current().TurnUprightAsync();
  co_await OpenViewAsync<LiverInfoView>();
}

}  // namespace Zorvan
