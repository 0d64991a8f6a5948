#include "app/social/ownprofile/OwnProfileFeature.h"

#include "app/core/MainSystem.h"
#include "app/social/ownprofile/SideMenuProfileButton.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"

namespace Zorvan {

void AddOwnProfileFeature(MainSystem& mainSystem) {
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuProfileButton>(SideMenuSlot::Profile);
}

}  // namespace Zorvan
