/*
 * Adds the entry for editing the user's own profile to the global side menu, which must exist by
 * then, as it is reached through mainSystem at once.
 */
#include "app/social/ownprofile/OwnProfileFeature.h"

#include "app/core/MainSystem.h"
#include "app/social/ownprofile/SideMenuProfileButton.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"

namespace Zorvan {

void AddOwnProfileFeature(MainSystem& mainSystem) {
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuProfileButton>(
      {.Icon = "edit",
       .Caption = Texts::EditProfileText,
       .Place = 10,
       .WideTemplate = "SideMenu/Wide"});
}

}  // namespace Zorvan
