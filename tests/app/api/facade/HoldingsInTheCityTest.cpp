/*
 * Follows one purchase through a whole city: a player signs up, buys a package, reloads the
 * holdings, places the item in a room and reads the room back. Each step takes its ids from the
 * answers before it, so the order cannot be changed. The constructor creates the character and the
 * balance that the purchase needs.
 */
#include <algorithm>

#include "app/api/ops/character/CharacterRecords.h"
#include "app/api/ops/myroom/MyroomRecords.h"
#include "app/api/ops/myroom/RoomEnums.h"
#include "app/api/ops/shop/ShopRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/user/holdings/CharacterHoldings.h"
#include "tests/app/api/CityFixture.h"
#include "tour/CityOperator.h"

namespace Zorvan {
namespace {

class HoldingsInTheCityTest : public CityFixture {
 protected:
  HoldingsInTheCityTest() {
    const String userId = SignUp("hana");
    ResultOf(Client->RequestCharacterCreate(
        "はな", {CharacterCreateRequestAvatarParts{.MasterItemId = 2011}}));
    CityOperator(City.Town).SetBalance({userId, ""}, 500);
  }

  MasterDataManager Master{
      [this](CancelToken token) { return Client->RequestMasterDataAsync(token); }};
  CharacterHoldings& Holdings = State.Owned;
};

TEST_P(HoldingsInTheCityTest, WhatIsBoughtCanBePlaced) {
  ASSERT_EQ(Finish(Master.InitAsync()), TaskStatus::Succeeded);
  const Shop shop = ResultOf(Client->RequestShopListItem())[0];
  const List<ShopPackage> packages =
      ResultOf(Client->RequestShopPackage(shop.MasterShopId, EnumShopTab::MYROOM, 0, 300))
          .ShopPackages;
  // Refers into packages, which must stay alive and unchanged as long as mirror is used.
  const ShopPackage& mirror =
      *std::ranges::find(packages, 4, &ShopPackage::MasterShopPackageId);
  EXPECT_EQ(ResultOf(Client->RequestShopPurchase(shop.MasterShopId, mirror.MasterShopPackageId, 1))
                .ResponseCode,
            ShopPurchaseResponseCode::_0);
  // The reload brings the new balance and the bought item into Holdings, which the checks below
  // read.
  ASSERT_EQ(Finish(Client->RequestUpdateCharacter()), TaskStatus::Succeeded);
  EXPECT_EQ(Holdings.Coin.Value(), 500 - mirror.PriceEl);

  const std::int32_t kind = mirror.ShopItems[0].MasterItemId;
  // A room takes the id of the owned piece, not the number of its kind, so the piece is looked up
  // by its MasterItemId.
  String item;
  for (const Box<ItemDetails>& owned : Holdings.ItemInventory.AllItems()) {
    if (owned->MasterItemId == kind) item = owned->ItemId;
  }
  const String room = ResultOf(Client->RequestGetNewCustomRoomId(
      RoomAttribute::Active, "", {MyroomObject{.ItemInventoryId = item, .ItemType = 3}}, {}));
  const auto placed = ResultOf(Client->RequestGetObjectList(room, 0, 100));
  ASSERT_EQ(placed.size(), 1u);
  EXPECT_EQ(placed[0].MasterItemId, std::to_string(kind));
  EXPECT_TRUE(Dialogs.Questions.empty());
}

INSTANTIATE_TEST_SUITE_P(City, HoldingsInTheCityTest, testing::Values(Way::InMemory));

}  // namespace
}  // namespace Zorvan
