/*
 * Starts a city whose tables lack some entries or close them, and checks what players meet who
 * still own, send or look up these things. The fixture's constructor hands the edit of the tables
 * to PlayerFixture, the Operator puts things straight into a player's hands, and the tests then
 * ask as that player would. Where a missing entry is worth a line in the log, ExpectedLog waits
 * for it.
 */
#include "app/api/ops/badge/BadgeApi.h"
#include "app/api/ops/gift/GiftApi.h"
#include "app/api/ops/present/PresentApi.h"
#include "app/api/ops/shop/ShopApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "engine/graphics/Texture.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {

namespace {

// ItsItem is erased from the items while Package stays in its own table, so the package points at
// something that is gone.
constexpr std::int32_t Package = 1, ItsItem = 4002, Badge = 7104;
constexpr std::int32_t PhotoGift = 7002, Flowers = 7003;

// What the operator has taken out of the tables while people own it, give it or look for it.
class RetiredThingsTest : public PlayerFixture {
 protected:
  RetiredThingsTest()
      : PlayerFixture([](AllMasterdata& master) {
          std::erase_if(master.MasterItems.Edit(),
                        [](const MasterItem& item) { return item.Id == ItsItem; });
          // The gift items themselves stay and can be sent; only the rows that say what comes with
          // them are gone.
          master.MasterPhotoItemGifts.Edit().clear();
          master.MasterMessageItemGifts.Edit().clear();
          for (MasterBadge& badge : master.MasterBadges.Edit()) badge.CloseAt = DateTime(2025, 1, 1);
        }) {}

  GiftSendResponseCode Send(std::int32_t gift) {
    // The request wants the id that Operator.Give returns for Mio's copy, not the number in the
    // tables.
    return Mio.Ask(GiftApi::GiftSendPost, {.Type = EnumGiftSendType::LIVER,
                                           .ItemId = Operator.Give(Mio, gift),
                                           .CharacterId = Riku.Id,
                                           .MessageInfo = GiftMessageInfo{.Text = "おめでとう"}})
        .ResponseCode;
  }
};

TEST_F(RetiredThingsTest, AMessageArrivesWithoutItsStandAndAPhotoWaitsForItsPrint) {
  const ExpectedLog log("names no print");
  Operator.MakePerformer(Riku);
  EXPECT_EQ(Send(Flowers), GiftSendResponseCode::SUCCESS);
  EXPECT_EQ(Send(PhotoGift), GiftSendResponseCode::SUCCESS);
  const auto gifts = Riku.Ask(GiftApi::GiftReceivedListPost, {0, 100}).Gifts;
  ASSERT_EQ(gifts.size(), 2u);
  // A proper picture, so the refusal below can't be blamed on the file.
  const std::string png = Texture(2, 2).EncodePng();
  EXPECT_EQ(Riku.Ask(GiftApi::GiftUseForPhotoItemPost, {gifts[0].UserGiftId, {.Data = png}})
                .ResponseCode,
            GiftUseForPhotoItemResponseCode::NOT_PHOTO_ITEM_GIFT);
  // The refused use must not have spent either gift.
  for (const auto& gift : Riku.Ask(GiftApi::GiftReceivedListPost, {0, 100}).Gifts)
    EXPECT_FALSE(gift.HasExhausted);
}

TEST_F(RetiredThingsTest, TheShopSellsItNoMore) {
  const ExpectedLog log("unknown item, 4002");
  for (const ShopPackage& one : Mio.Ask(ShopApi::ShopGetPackagesPost, {1, {}, 0, 300}).ShopPackages)
    EXPECT_NE(one.MasterShopPackageId, Package);
  EXPECT_EQ(Mio.Ask(ShopApi::ShopPurchasePost, {1, Package, 1}).ResponseCode,
            ShopPurchaseResponseCode::_17304);
  EXPECT_EQ(Mio.Ask(ShopApi::ShopGetPackagesByIdsPost, {{Package}}).ShopPackages.size(), 1u)
      << "the history names it";
}

TEST_F(RetiredThingsTest, ThePresentBoxCountsOnlyWhatCanBeTaken) {
  Operator.LeavePresent(Mio, Flowers);
  const std::size_t before = Mio.Ask(PresentApi::PresentGetListPost, {0, 100}).Presents.size();
  // This present is in the box but names no known item, so the list must not grow.
  Operator.LeavePresent(Mio, ItsItem);
  EXPECT_EQ(Mio.Ask(PresentApi::PresentGetListPost, {0, 100}).Presents.size(), before);
  // If the page were cut before such presents are dropped, the one without an item could fill it
  // and nothing would be shown.
  EXPECT_EQ(Mio.Ask(PresentApi::PresentGetListPost, {0, 1}).Presents.size(), 1u);
}

TEST_F(RetiredThingsTest, ABadgeIsWornForGood) {
  EXPECT_EQ(Mio.Ask(BadgeApi::BadgeEquipPost, {Operator.Give(Mio, Badge)}).ResponseCode,
            BadgeResponseCode::SUCCESS);
}

}  // namespace

}  // namespace Zorvan
