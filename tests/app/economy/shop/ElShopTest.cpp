/*
 * Buys packs of currency while the city's answers are lost, late or refused. The constructor opens
 * the shop and waits for the first pack, Choose picks it and confirms, and Buyer stands ready to
 * pay. An order first passes the check at beginPurchase and then goes to the store's orders; the
 * tests script either of the two and read the balance, which starts at 1000.
 */
#include "app/api/ops/currency/CurrencyRecords.h"
#include "app/core/SceneTransitionManager.h"
#include "app/world/areas/ReconnectHold.h"
#include "engine/platform/Platform.h"
#include "tests/app/economy/shop/ShopFixture.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"
#include "tour/ShopSteps.h"

namespace Zorvan {

namespace {

class ElShopTest : public ShopFixture {
 protected:
  ElShopTest() {
    SharedScreen<ElShopParam>::Open();
    Mio.WaitFor(Pack);
    AwaitRest(Mio);
  }
  void Choose() {
    Mio.Tap(Pack);
    Mio.Tap("decideButton");
  }
  // Holds for the next check alone, so a test that buys twice has to call it twice.
  void AnswerTheCheck(CurrencyBeginPurchaseResponse answer) {
    Out.Town().Script().Once("/currency/beginPurchase", CityScript::Json(answer));
  }

  static constexpr const char* Pack = "ElShopScrollItem(Clone)";
  // A member, so it is in place before the constructor's body opens the shop and stays for the
  // whole test.
  const WillingBuyer Buyer{Mio, "http://city.test"};
};

TEST_F(ElShopTest, APackIsCreditedOnceAlsoWhenTheAnswerIsLost) {
  Out.Town().Script().Once("/store/orders", CityScript::Lost());
  Choose();
  Mio.WaitForText("購入完了");
  Mio.Until([&] { return Balance() == 1100; }, "the balance");
  // Leaves time for a repeated order to arrive. Credited twice, the pack would make 1200 and not
  // 1100.
  Mio.Step(20);
  Mio.Tap("decideButton");
  EXPECT_EQ(Balance(), 1100);
}

TEST_F(ElShopTest, WhileTheCityIsSilentTheOrderWaits) {
  Out.Town().Script().Always("/store/orders", CityScript::NoConnection());
  Choose();
  Mio.WaitForText("街とつながりしだい");
  Mio.Tap("okButton");
  EXPECT_EQ(Balance(), 1000);
  Out.Town().Script().Clear();
  // Nothing is tapped here: the waiting order goes out by itself once the city answers.
  Mio.Until([&] { return Balance() == 1100; }, "the pack");
}

// Two packs at once can be more than a minor may buy.
TEST_F(ElShopTest, ARefusedOrderIsCancelledAndTheBuyerHearsOfIt) {
  const auto refuse = [&] { Out.Town().Script().Once("/store/orders", CityScript::Status(403)); };
  refuse();
  Choose();
  Mio.WaitForText("料金はかかりません");
  Mio.Tap("okButton");
  Mio.WaitFor(Pack);

  Out.Town().Script().Always("/store/orders", CityScript::NoConnection());
  Choose();
  Mio.WaitForText("街とつながりしだい");
  Mio.Tap("okButton");
  AwaitRest(Mio);
  // The shop is closed before the city speaks again, so the refusal has to reach the buyer outside
  // it.
  Mio.PressBack();
  EXPECT_SOON(Mio, !Mio.Find(Pack));
  Out.Town().Script().Clear();
  refuse();
  Mio.WaitForText("料金はかかりません");
  Mio.Tap("okButton");
  EXPECT_EQ(Balance(), 1000);
}

TEST_F(ElShopTest, MinorsAreToldOnceAndAskedEachTime) {
  // The explanation with its nextButton comes in the first round, the question about the legal
  // representative in both. Declining leads back to the packs and costs nothing.
  for (const bool isFirst : {true, false}) {
    AnswerTheCheck({.HasLimit = true, .BeforeRestLimit = 3000});
    Choose();
    if (isFirst) Mio.Tap("nextButton");
    Mio.WaitForText("法定代理人");
    Mio.Tap("cancelButton");
    Mio.WaitFor(Pack);
  }
  EXPECT_EQ(Balance(), 1000);
}

TEST_F(ElShopTest, TheMonthsLimitIsNamed) {
  AnswerTheCheck({.ResponseCode = CurrencyBeginPurchaseResponseCode::_15403,
                  .HasLimit = true,
                  .BeforeRestLimit = 3000});
  Choose();
  Mio.WaitForText("¥3000");
  Mio.Tap("okButton");
  Mio.WaitFor(Pack);
  // The check has already refused, so no order may have gone out.
  EXPECT_TRUE(Out.Town().Script().Requests("/store/orders").empty());
}

// However long the answer takes.
TEST_F(ElShopTest, TheAppCanBeClosedWhileAPurchaseIsChecked) {
  Out.Town().Script().Once("/currency/beginPurchase", CityScript::Late(60));
  Choose();
  // The test ends with the answer still 59 seconds away, and the fixture's last check must find no
  // failure.
  Mio.Step(1);
}

TEST_F(ElShopTest, BackClosesTheBillFirst) {
  Mio.Tap("billingHistoryButton");
  Mio.WaitFor("BillingHistoryScrollItem(Clone)");
  // The hold lasts until the shop itself is closed, not just the bill.
  EXPECT_TRUE(ReconnectHold::IsAny());
  Mio.PressBack();
  Mio.WaitUntilGone("BillingHistoryScrollItem(Clone)");
  EXPECT_TRUE(Mio.Find(Pack));
  Mio.PressBack();
  EXPECT_SOON(Mio, !Mio.Find(Pack));
  EXPECT_FALSE(ReconnectHold::IsAny());
}

}  // namespace

}  // namespace Zorvan
