#include "app/social/friends/FriendsFeature.h"

#include "app/core/MainSystem.h"
#include "app/social/friends/BlockListController.h"
#include "app/social/friends/SideMenuFriendButton.h"
#include "app/social/invite/SideMenuInviteButton.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/settings/SettingExtensions.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"

namespace Zorvan {

void AddFriendsFeature(MainSystem& mainSystem) {
  GlobalSideMenuPanel& menu = mainSystem.GlobalUIManager->SideMenu();
  menu.AddEntry<SideMenuFriendButton>(SideMenuSlot::Friend);
  menu.AddEntry<SideMenuInviteButton>(SideMenuSlot::Invite);
  SettingExtensions::Current().AddPage<BlockListController>(SettingPageKind::BlockList);
}

}  // namespace Zorvan
