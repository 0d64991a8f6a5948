#pragma once

#include "app/economy/shop/buying/LegalLinks.h"
#include "app/economy/shop/currency/ElShopScrollItem.h"
#include "app/ui/lists/PagedList.h"
#include "app/ui/settings/history/BillingHistoryScrollController.h"
#include "app/ui/views/UIViewBase.h"
#include "app/world/areas/ReconnectHold.h"
#include "engine/device/DevicePurchases.h"

namespace Zorvan {

// The packs of the currency that the platform's store sells, and what was spent so far. The server
// first says whether the user may buy a pack.
class ElShopView : public UIViewBase,
                   public LandscapeSupportedView,
                   public DeeplinkRejectingView {
 public:
  // An order came to nothing. The user may be anywhere by then, and is told when nothing else asks.
  static Task<> TellRefusedAsync();
  // With the bill open it is that which closes.
  Task<> BackButtonActionAsync() override;

 protected:
  void OnCreate() override;

 private:
  void ShowBill(bool isShown);
  Task<std::vector<ElShopScrollData>> LoadPacksAsync(CancelToken token);

  void OnSelectElShopScrollItem(const ElShopScrollData& pack);
  Task<> ConfirmEl(ElShopScrollData pack);
  Task<> BuyElAsync(ElShopScrollData pack);
  // The server's answer, and what minors have to agree to.
  Task<bool> MayBuyAsync(ElShopScrollData pack);
  Task<bool> AskMinorAsync();
  static Task<> FinishAsync(PurchaseResult result, std::string packName);
  static void Tell(std::string title, std::string message);

  ReconnectHold _payment;

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _coinTitleText);
  ELEMENT(Text, _coinText);
  ELEMENT(Button, _billingHistoryButton);
  ELEMENT(Text, _billingHistoryText);
  ELEMENT(PagedList<ElShopScrollItem>, _packList);
  ELEMENT(LegalLinks, _legalLinks);
  ELEMENT(SceneObject, _billingHistoryMenu);
};

}  // namespace Zorvan
