/*
 * Adds the navigation manager to the main system's own object and enters the full map's button in
 * the side menu. The global UI has to be set up before this is called.
 */
#include "app/world/maps/MapsFeature.h"

#include "app/core/MainSystem.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/world/maps/NavigationManager.h"
#include "app/world/maps/SideMenuFullMapButton.h"

namespace Zorvan {

void AddMapsFeature(MainSystem& mainSystem) {
  mainSystem.NavigationManager = mainSystem.Owner()->Add<NavigationManager>();
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuFullMapButton>(
      {.Icon = "map", .Caption = Texts::FullMapText, .Place = 50});
}

}  // namespace Zorvan
