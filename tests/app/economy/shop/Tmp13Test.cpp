/*
 * Buys package 502 while one of its parts already waits as a present, and loses the answer to the
 * first purchase request. The player must pay the lowered price once, and the balance on the
 * device must agree with the one in the city.
 */
#include "app/api/ops/item/ItemDetails.h"
#include "app/economy/shop/buying/ShopDetailsObject.h"
#include "tests/app/economy/shop/ShopFixture.h"
#include "tests/support/LayoutCheck.h"
#include "tour/Cast.h"

namespace Zorvan {

class Tmp13Test : public ShopFixture {};

TEST_F(Tmp13Test, APartThatWaitsAsAPresentIsNotPaidAlsoWhenTheAnswerIsLost) {
  // The row goes in before the shop opens, so the offer is already worked out with item 6204 as
  // owned.
  Out.Town().Edit([&](Database& db) {
    db.Run("INSERT INTO presents (character_id, item_id, master_item_id, title, text, created_at, "
           "expires_at) VALUES (?, 'waiting', 6204, '', '', ?, ?)",
           Mio.CharacterId, Out.Now(), Out.Now().AddDays(30));
  });
  OpenShop();
  Mio.Tap("myroomTab");
  Mio.Step(1);
  Mio.SavePicture("/tmp/h13/list.png");
  Mio.Tap("package502");
  Mio.WaitForText("所持済み");
  Mio.Step(1);
  Mio.SavePicture("/tmp/h13/offer.png");
  EXPECT_EQ(Mio.TextOf("ShopDetailsController(Clone)/priceText"), "133");
  Out.Town().Script().Once("/shop/purchase", CityScript::Lost());
  Mio.Tap("ShopDetailsController(Clone)/enterButton");
  Mio.WaitFor("ShopPurchaseItemController(Clone)/confirmButton");
  Mio.Step(1);
  Mio.SavePicture("/tmp/h13/got.png");
  const auto arrived =
      Mio.Find("ShopPurchaseItemController(Clone)")->AllInChildren<ShopDetailsObject>();
  ASSERT_EQ(arrived.size(), 1u);
  EXPECT_EQ(arrived[0]->Row()->ItemId, 6012);
  // The lost answer makes the app ask a second time, yet both requests together may cost only 133:
  // 1000 becomes 867, not 734.
  EXPECT_EQ(Out.Town().Script().Requests("/shop/purchase").size(), 2u);
  Mio.Tap("ShopPurchaseItemController(Clone)/confirmButton");
  Mio.Step(2);
  EXPECT_EQ(Balance(), 1000 - 133);
  EXPECT_EQ(BalanceInTheCity(), 1000 - 133);
  // Again: only the stand comes.
  Mio.Tap("package502");
  Mio.WaitForText("所持済み");
  Mio.Tap("ShopDetailsController(Clone)/enterButton");
  Mio.WaitFor("ShopPurchaseItemController(Clone)/confirmButton");
  Mio.Step(1);
  EXPECT_EQ(Balance(), 1000 - 266);
}

}  // namespace Zorvan
