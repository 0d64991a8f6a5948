#include "app/economy/itembox/ItemBoxFeature.h"

#include "app/core/MainSystem.h"
#include "app/economy/badges/BadgesFeature.h"
#include "app/economy/itembox/ItemBoxView.h"
#include "app/economy/itembox/ItemDetailDialog.h"
#include "app/economy/itembox/SideMenuItemBoxButton.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

void AddItemBoxFeature(MainSystem& mainSystem) {
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuItemBoxButton>(
      {.Icon = "box", .Caption = Texts::ItemBoxText, .Place = 100});
  SharedScreen<ItemBoxParam>::Provide([](ItemBoxParam param) -> Task<> {
    co_await MainSystem::Instance()->ViewManager->ChangeViewAsync<ItemBoxView>(std::move(param));
  });
  SharedScreen<ItemDetailParam>::Provide([](ItemDetailParam param) -> Task<> {
    ItemDetailDialog::OpenItemDetailDialog(param.ItemDetails);
    co_return;
  });
  AddBadgesFeature(mainSystem);
}

}  // namespace Zorvan
