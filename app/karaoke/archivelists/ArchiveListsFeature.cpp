/*
 * Adds the page of the user's own recordings to the side menu.
 */
#include "app/karaoke/archivelists/ArchiveListsFeature.h"

#include "app/core/MainSystem.h"
#include "app/karaoke/archivelists/SideMenuKaraokeArchiveManagementView.h"
#include "app/ui/sidemenu/SideMenuManagementView.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

namespace {

Task<> OpenOwnArchives() {
  co_await MainSystem::Instance()
      ->ViewManager->ChangeViewAsync<SideMenuKaraokeArchiveManagementView>();
}

}  // namespace

void AddArchiveListsFeature() {
  // Only the function is handed over here; the view changes when it is called.
  SideMenuManagementView::AddPage(SideMenuManagementView::Page::KaraokeArchive, OpenOwnArchives);
}

}  // namespace Zorvan
