/*
 * Puts the news button into the global side menu when AddNewsFeature is called, so the menu of the
 * given MainSystem must already exist.
 */
#include "app/social/news/NewsFeature.h"

#include "app/core/MainSystem.h"
#include "app/social/news/SideMenuNewsButton.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"

namespace Zorvan {

void AddNewsFeature(MainSystem& mainSystem) {
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuNewsButton>(
      {.Icon = "bell", .Caption = Texts::NewsText, .Place = 40});
}

}  // namespace Zorvan
