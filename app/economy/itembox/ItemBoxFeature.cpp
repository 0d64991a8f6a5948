/*
 * Connects the item box with the rest of the app: a side menu entry, the shared screens for the
 * box and for item details, and the badges. Requests to open the box go through OpenItemBoxAsync,
 * which reuses a box that is already the main view.
 */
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

namespace {

// A notice of a present may lead here from the item box itself.
Task<> OpenItemBoxAsync(ItemBoxParam param) {
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  if (views.MainViewType() == ViewClass::Of<ItemBoxView>()) {
    // What lies over the box goes first, or it would cover the new look.
    if (views.HasAdditiveView()) co_await views.ClosePeekView();
    // The main view is asked for again after the wait above. If the box is gone by then, the
    // normal change of view below takes over.
    if (auto* box = views.GetMainView<ItemBoxView>()) co_return co_await box->LookAgainAsync(param);
  }
  co_await views.ChangeViewAsync<ItemBoxView>(std::move(param));
}

}  // namespace

void AddItemBoxFeature(MainSystem& mainSystem) {
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuItemBoxButton>(
      {.Icon = "box", .Caption = Texts::ItemBoxText, .Place = 100});
  SharedScreen<ItemBoxParam>::Provide(OpenItemBoxAsync);
  SharedScreen<ItemDetailParam>::Provide([](ItemDetailParam param) -> Task<> {
    ItemDetailDialog::OpenItemDetailDialog(param.ItemDetails);
    co_return;
  });
  AddBadgesFeature(mainSystem);
}

}  // namespace Zorvan
