/*
 * Answers what shop screens ask about a package: which preference list remembers it as seen,
 * whether it can still be bought, which items it holds and whether one of them is an NFT. No state
 * is kept here; the answers come from the package passed in or, for NFTs, from the current master
 * data. HasNft puts the others together: ItemsOf lists the ids and IsNft looks each one up.
 */
#include "app/economy/shop/packages/ShopExtensions.h"

#include <algorithm>

#include "app/api/ops/shop/ShopRecords.h"
#include "app/core/Constants.h"
#include "app/economy/shop/ShopPrefs.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarAccessoryController.h"
#include "app/masterdata/controllers/MasterAvatarBodyPartController.h"
#include "app/masterdata/controllers/MasterAvatarCostumeController.h"
#include "app/masterdata/controllers/MasterAvatarFaceTypeController.h"
#include "app/masterdata/controllers/MasterFloorStyleController.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterWallStyleController.h"

namespace Zorvan {

namespace ShopExtensions {

const Prefs::IntList& ToPrefsKey(EnumShopTab tab) {
  if (tab == EnumShopTab::AVATAR) return Prefs::AvatarShopPackageIsDisplayed;
  if (tab == EnumShopTab::MYROOM) return Prefs::MyRoomShopPackageIsDisplayed;
  // Any tab other than the two above lands here, including one added to the enum later.
  return Prefs::SpecialShopPackageIsDisplayed;
}

const Prefs::IntList& ToPrefsKeyPopup(EnumShopTab tab) {
  if (tab == EnumShopTab::AVATAR) return Prefs::AvatarPopupShopPackageIsDisplayed;
  if (tab == EnumShopTab::MYROOM) return Prefs::MyRoomPopupShopPackageIsDisplayed;
  return Prefs::SpecialPopupShopPackageIsDisplayed;
}

// Stocks of 0 means there is no stock limit, so RestStocks is ignored then. Stocks 50 with
// RestStocks 0 is sold out; Stocks 0 with RestStocks 0 is not.
bool IsSoldOut(const ShopPackage& package) {
  return package.Stocks != 0 && package.RestStocks < 1;
}

// Same rule as for the stock: a UserLimit of 0 is no limit.
bool IsLimitReached(const ShopPackage& package) {
  return package.UserLimit != 0 && package.RestUserLimit < 1;
}

std::vector<std::int32_t> ItemsOf(const ShopPackage& package) {
  std::vector<std::int32_t> items;
  for (const ShopItem& item : package.ShopItems) {
    // An id of 0 stands for no item. Order and duplicates are kept.
    if (item.MasterItemId != 0) items.push_back(item.MasterItemId);
  }
  return items;
}

std::vector<std::int32_t> NewItemsOf(const ShopPackage& package) {
  std::vector<std::int32_t> items;
  for (const ShopItem& item : package.ShopItems) {
    // An Amount of 0 marks what the user already has. With item 11 at amount 1 and item 12 at
    // amount 0, ItemsOf gives both and NewItemsOf only 11.
    if (item.MasterItemId != 0 && item.Amount != 0) items.push_back(item.MasterItemId);
  }
  return items;
}

bool IsNft(std::int32_t masterItemId) {
  using Type = Constants::ItemType;
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterItem* item = master.Item->GetRecord(masterItemId);
  if (!item) return false;
  // Takes a null row too, so an item missing from the table of its type counts as no NFT.
  const auto isNft = [](const auto* row) { return row && row->IsNft; };
  // The flag is kept in a separate table for each kind of item, so the item's type decides where
  // to look.
  switch (static_cast<Type>(item->ItemType)) {
    case Type::Avatar:
    case Type::Character:
      return isNft(master.AvatarFaceType->Data().FirstOrNone(&MasterAvatarFaceType::ItemId,
                                                             masterItemId));
    case Type::Interior:
    case Type::Room:
      return isNft(master.Interior->GetRecordByItemId(masterItemId));
    case Type::Floor:
      return isNft(master.FloorStyle->GetRecordByItemId(masterItemId));
    case Type::Wall:
      return isNft(master.WallStyle->GetRecordByItemId(masterItemId));
    case Type::Parts:
      // This table and the two below are searched by the record's own id, for which the item id is
      // passed unchanged.
      return isNft(master.AvatarBodyPart->GetRecordById(masterItemId));
    case Type::Clothes:
      return isNft(master.AvatarCostume->GetRecordById(masterItemId));
    case Type::Accessory:
      return isNft(master.AvatarAccessory->GetRecordById(masterItemId));
    default:
      return false;
  }
}

bool HasNft(const ShopPackage& package) {
  return std::ranges::any_of(ItemsOf(package), IsNft);
}

}  // namespace ShopExtensions

}  // namespace Zorvan
