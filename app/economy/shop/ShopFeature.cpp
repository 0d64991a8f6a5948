/*
 * Connects the shop with the rest of the app. AddShopFeature provides the functions that open the
 * shop and the currency shop, so that others reach them through SharedScreen by parameter type
 * alone; it also adds the side menu entry, clears the stored marks when the user is forgotten, and
 * handles the outcome of device purchases. The side menu, the user data and the device must exist
 * before it is called.
 */
#include "app/economy/shop/ShopFeature.h"

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/shop/EnumShopTab.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/economy/shop/ShopPopupView.h"
#include "app/economy/shop/ShopPrefs.h"
#include "app/economy/shop/SideMenuShopButton.h"
#include "app/economy/shop/currency/ElShopView.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/UserData.h"
#include "engine/device/Device.h"
#include "engine/device/DevicePurchases.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

Task<> OpenShopAsync(ShopViewParam param) {
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  if (param.IsPopup) {
    co_await views.ChangeViewAsync<ShopPopupView>(std::move(param));
  } else {
    // The main shop takes no parameters; it finds its shop id in the server's list.
    co_await views.ChangeViewAsync<ShopView>();
  }
}

Task<> OpenElShopAsync(ElShopParam) {
  co_await MainSystem::Instance()->ViewManager->ChangeViewAsync<ElShopView>();
}

// The next user of this device has seen none of it.
void ForgetWhatWasSeen() {
  for (const EnumShopTab tab : {EnumShopTab::AVATAR, EnumShopTab::MYROOM, EnumShopTab::SPECIAL}) {
    // Main and popup shops keep separate lists, so each tab has two to delete, six in all.
    ShopExtensions::ToPrefsKey(tab).Delete();
    ShopExtensions::ToPrefsKeyPopup(tab).Delete();
  }
  Prefs::ElFirstInformation.Delete();
}

}  // namespace

void AddShopFeature(MainSystem& mainSystem) {
  SharedScreen<ShopViewParam>::Provide(OpenShopAsync);
  SharedScreen<ElShopParam>::Provide(OpenElShopAsync);
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuShopButton>(
      {.Icon = "bag", .Caption = Texts::ShopText, .Place = 110});
  mainSystem.PlayerData->User->ForgottenObservable().Subscribe(ForgetWhatWasSeen);
  DevicePurchases& purchases = *Platform::Current().Device().Purchases;
  // The balance is fetched anew after a delivery rather than added up here.
  purchases.OnDelivered = [] { NetworkClientItem::Current().RequestCurrencyGet().Forget(); };
  purchases.OnRefused = [] { ElShopView::TellRefusedAsync().Forget(); };
}

}  // namespace Zorvan
