/*
 * Shops as one user from the menu to the use of what was bought, then looks at the shop in English
 * and at a stall. The purchases carry the later steps: the hat, the emote and the mirror are
 * looked for again in the wardrobe, the panel and the room editor. Running out of currency is part
 * of the way, as it leads to the packs. Each step leaves the screen where the next one starts.
 */
#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientShop.h"
#include "app/api/ops/shop/ShopRecords.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/text/UserLanguage.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "desktop/store/StoreScreen.h"
#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "tour/AtHome.h"
#include "tour/Chapters.h"
#include "tour/EditorSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ShopSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

// Needs the menu button on the screen and leaves the shop open. The first package stands for the
// goods having arrived.
void OpenFromMenu(Tour& tour, const char* menu, const char* shop) {
  tour.Tap(MenuButton);
  tour.Show(menu);
  tour.Tap("SideMenuShopButton/button");
  tour.WaitFor("package1");
  tour.Show(shop);
}

void PressAll(Tour& tour, std::initializer_list<const char*> controls) {
  for (const char* control : controls) tour.Tap(control);
}

void TryOnAHat(Tour& tour) {
  tour.Tap("package1");
  tour.Show("hat-offered");
  tour.Tap("detailButton");
  tour.Show("hat-tried-on");
  // Several layers have a cancelButton, so the path names the one on top.
  PressAll(tour, {"ShopItemPreview(Clone)/cancelButton", "enterButton"});
  tour.WaitFor("confirmButton");
  tour.Show("hat-bought");
  tour.Tap("confirmButton");
  tour.Tap("package101");
  tour.Show("set-of-hair");
  PressAll(tour, {"ShopDetailsObject(Clone)/detailButton", "ShopItemAcquisition(Clone)/detailButton"});
  tour.Show("hair-tried-on");
  // Three layers lie over the shop here; they are closed from the top down, or the next tab could
  // not be reached.
  PressAll(tour, {"ShopItemPreview(Clone)/cancelButton", "ShopItemAcquisition(Clone)/cancelButton",
                  "ShopDetailsController(Clone)/cancelButton"});
}

void TryAMirror(Tour& tour) {
  tour.Tap("myroomTab");
  tour.Show("my-room");
  PressAll(tour, {"package4", "detailButton"});
  tour.Show("mirror");
  tour.Tap("roomPreviewToggle");
  // The preview changes to the own room, and this button tells that it is there.
  tour.WaitFor("cameraRotateBtn");
  tour.Show("mirror-in-the-own-room");
  tour.Tap("ShopItemPreview(Clone)/cancelButton");
  tour.Show("several-at-once");
  // Buying one leads to the dialog for several, which is cancelled to get back to the shop.
  PressAll(tour, {"enterButton", "confirmButton", "ShopMultipleBuyDialog(Clone)/cancelButton"});
}

void TryAnEmoteForTwo(Tour& tour) {
  tour.Tap("specialTab");
  tour.Show("gifts");
  PressAll(tour, {"package406", "detailButton"});
  tour.Show("emote");
  PressAll(tour, {"ShopItemPreview(Clone)/cancelButton", "enterButton", "confirmButton"});
}

void BuyCurrency(Tour& tour, const WillingBuyer& buyer) {
  // This package costs more than is left, and agreeing to the message about it opens the packs.
  PressAll(tour, {"myroomTab", "package5", "enterButton"});
  tour.Show("not-enough");
  tour.Tap("okButton");
  tour.WaitFor("ElShopScrollItem(Clone)");
  tour.Show("packs");
  tour.Tap("ElShopScrollItem(Clone)");
  tour.Show("pack");
  tour.Tap("decideButton");
  // Waits for Japanese words, so it has to run before ShowInEnglish.
  tour.WaitForText("購入完了");
  tour.Show("pack-bought");
  tour.Tap("decideButton");
  tour.Tap("billingHistoryButton");
  tour.WaitFor("BillingHistoryScrollItem(Clone)");
  tour.Show("bill");

  // On the desktop it is a window of its own.
  Canvas* window = Canvas::Create("store", 30000);
  // The canvas exists for this one picture and is destroyed with its owner, so that it doesn't
  // cover the buttons tapped next.
  Template::Instantiate<StoreScreen>(window->Owner())->Open(buyer.Product(), true);
  tour.Show("the-store-of-the-desktop");
  Destroy(window->Owner());
  // The first goes back from the bill to the packs, the second to the shop, whose tab is awaited
  // before the shop itself is left.
  PressAll(tour, {"BillingHistoryScrollController(Clone)/backButton", "backButton"});
  tour.WaitFor("myroomTab");
  tour.Tap("backButton");
}

void UseWhatWasBought(Tour& tour) {
  tour.Tap("SideMenuDressUpButton");
  // The hat bought in TryOnAHat; the wardrobe can offer it because of that purchase.
  PressAll(tour, {"changeCostumeMenuButton", "changeAccessoriesToggle", "item4002"});
  tour.Show("the-hat-in-the-wardrobe");
  tour.Tap("saveButton");
  SettleAtHome(tour.App());
  tour.Tap("EmoteButton/button");
  tour.Show("the-emote-in-the-panel");
  tour.App().PressBack();
  EditorSteps editor(tour.App());
  editor.Enter();
  editor.Add("mirror");
  tour.Show("the-mirror-in-the-room");
}

void ShowInEnglish(Tour& tour) {
  // Opens the app anew and signs in again, then sets the language in the app and at the city
  // before the shop is opened. The screen is turned here and stays so for VisitAStall.
  tour.OpenApp();
  tour.Tap("loginToContinueButton");
  SettleAtHome(tour.App());
  UserLanguage().Set(SystemLanguage::English);
  tour.Await(NetworkClientAccount::Current().RequestLanguageSetAsync());
  tour.Await(GlobalUIManager::Current().ScreenRotate());
  OpenFromMenu(tour, "menu-without-marks", "english");
  tour.Tap("package2");
  tour.Show("dress-offered");
  tour.Tap("detailButton");
  tour.Show("dress-tried-on");
  // Closes the preview, then the offer, then the shop.
  PressAll(tour, {"cancelButton", "cancelButton", "backButton"});
  tour.WaitFor("SideMenuShopButton/button");
  tour.App().PressBack();
}

// As somebody on the street sells things.
void VisitAStall(Tour& tour) {
  // The second shop of the list, so the list must be loaded and hold at least two.
  const Shop kiosk = NetworkClientShop::Current().ShopList()[1];
  // The screen is still turned from ShowInEnglish, so the turned picture comes first; the turn at
  // the end of the round makes the second one upright.
  for (const char* picture : {"kiosk-turned", "kiosk"}) {
    SharedScreen<ShopViewParam>::Open({.IsPopup = true,
                                       .ShopId = kiosk.MasterShopId,
                                       .ResourceId = kiosk.ResourceId.Str()});
    tour.WaitFor("package10");
    tour.Show(picture);
    tour.Tap("backButton");
    // Without this the next round could take the old package10 for the new one.
    tour.App().WaitUntilGone("package10");
    tour.Await(GlobalUIManager::Current().ScreenRotate());
  }
}

}  // namespace

void Shopping(Tour& tour) {
  ArriveWithId(tour, "kaho");
  // Stands ready before the shop opens; BuyCurrency takes the product for the store window from
  // it.
  const WillingBuyer buyer(tour.App(), tour.CityUrl());
  OpenFromMenu(tour, "menu-with-marks", "avatar");
  TryOnAHat(tour);
  TryAMirror(tour);
  TryAnEmoteForTwo(tour);
  BuyCurrency(tour, buyer);
  UseWhatWasBought(tour);
  ShowInEnglish(tour);
  VisitAStall(tour);
}

}  // namespace Zorvan
