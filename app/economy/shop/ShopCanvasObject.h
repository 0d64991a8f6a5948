#pragma once

#include <array>
#include <optional>

#include "app/core/Preference.h"
#include "app/economy/shop/packages/ShopLoopList.h"
#include "app/ui/MainServices.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/ui/widgets/NoticeBadge.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// The body of the shop: three tabs of packages, and all that a tap on one of them leads to.
class ShopCanvasObject : public Component, protected MainServices {
 public:
  enum class ESHOP_POPUP_TYPE { login, shortage, limit, soldOut, expirationOfATerm };

  // A failure has told the user, who may try again; the shop then stays as it is.
  Task<> UpdateShopDataListAsync(std::int32_t shopId);
  void UpdateShopList();
  // The first tab that has anything.
  void OpenFirstTab();
  void OpenTypeSet(EnumShopTab tab);
  // None before the first one was chosen.
  std::optional<EnumShopTab> OpenTab() const;
  // While there are tips of this kind.
  void SetHelpButton(std::int32_t tutorialTipsTypeId);
  // Says why nothing was bought, and leads to what helps.
  static void CreatePopup(ESHOP_POPUP_TYPE type) { CreatePopupAsync(type).Forget(); }

 protected:
  void OnCreate() override;
  // The packages that the user has seen here.
  virtual const Prefs::IntList& SeenPackages(EnumShopTab tab) const;

 private:
  struct Page {
    EnumShopTab Tab;
    Ref<ShopLoopList> List;
    Ref<NoticeBadge> Badge;
    // Since the last time that it was asked for.
    bool IsLoaded = false;
  };

  Task<> UpdatePageAsync(Page& page);
  void ShowNew(const Page& page);
  void OnTabOpened(const Page& page);
  void UpdateNoneText();
  Task<> OfferRetryAsync(std::string message);

  void ShopItemOnSelect(const ShopScrollItemDataBase& row);
  void Offer(const ShopPackage& package);
  // The user may have left the shop before the answer comes.
  static Task<> ShopPurchaseAsync(Ref<ShopCanvasObject> canvas, std::int32_t shopId,
                                  ShopPackage package, int amount);
  static void ShowAcquired(const std::vector<std::int32_t>& items, int amount);
  static void ExplainRefusal(ShopPurchaseResponseCode code);
  static Task<> CreatePopupAsync(ESHOP_POPUP_TYPE type);
  static void CloseOffer();
  void UpdateOffer() const;
  static Task<> UpdateHoldingsAsync();

  std::array<Page, 3> _pages;
  Ref<TabPages> _tabs;
  std::int32_t _nowOpenShopId = 0;

  ELEMENT(SceneObject, _body);
  ELEMENT(TabToggle, _avatarTab);
  ELEMENT(TabToggle, _myroomTab);
  ELEMENT(TabToggle, _specialTab);
  // One for each tab, in their order.
  ELEMENT_LIST(NoticeBadge, _noticeBadge, 3);
  ELEMENT(ShopLoopList, _avatarLoopScroll);
  ELEMENT(ShopLoopList, _myroomLoopScroll);
  ELEMENT(ShopLoopList, _specialLoopScroll);
  ELEMENT(Text, _noneItemText);
  ELEMENT(Text, _infoCoinText);
  ELEMENT(Text, _coinText);
  ELEMENT(Button, _elShopButton);
  ELEMENT(Button, _helpButton);
};

}  // namespace Zorvan
