/*
 * Places store orders with a city in the same process, scripts some of its answers to fail, and
 * mostly judges the outcome by the balance. Run moves the clock on by 0.1 seconds at a time,
 * updating the store and then stepping the phone. Orders are kept in Folder, so a second Start
 * goes on with those the first left open.
 */
#include "desktop/store/StoreOrders.h"

#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/currency/CurrencyApi.h"
#include "desktop/store/DesktopStore.h"
#include "engine/platform/Platform.h"
#include "tests/support/AppTest.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

namespace {

class StoreOrdersTest : public testing::Test {
 protected:
  StoreOrdersTest() : Town(TestCityOptions()), Ann(Town), Phone(PhoneIn(Town)) {
    Ann.SignUp("ann").Ask(CharacterApi::CharacterCreatePost, {.CharacterName = "Ann"});
    Buyer = {"ann", Ann.Token};
    Before = Balance();
  }

  static PlatformOptions PhoneIn(City& city) {
    PlatformOptions options;
    city.Connect(options);
    return options;
  }
  std::int64_t Balance() { return Ann.Ask(CurrencyApi::CurrencyGetPost).Amount; }
  // As the desktop does, for some time.
  template <class T>
  void Run(T& store, double seconds = 30) {
    for (double passed = 0; passed < seconds; passed += 0.1) {
      store.Update(Now += 0.1);
      Phone.Step(0.1);
    }
  }
  std::unique_ptr<StoreOrders> Start() {
    // The buyer is asked for through a function, so a change to Buyer also reaches orders that
    // already run.
    return std::make_unique<StoreOrders>(Folder.Path(), Platform::Current().Http(),
                                         "http://city.test", [this] { return Buyer; });
  }

  // Ann and Phone are both made from the city, so it has to be declared before them; it is then
  // destroyed after them.
  City Town;
  TestCity::Client Ann;
  AppDriver Phone;
  TemporaryFolder Folder;
  StoreOrders::Buyer Buyer;
  std::int64_t Before = 0;
  double Now = 0;
};

TEST_F(StoreOrdersTest, AnOrderCountsOnceHoweverOftenItsAnswerIsLost) {
  Town.Script().Once("/store/orders", CityScript::Lost());
  Town.Script().Once("/store/orders", CityScript::NoConnection());
  Town.Script().Once("/store/orders", CityScript::Status(500));
  auto orders = Start();
  const std::string id = orders->Add("city.el.100");
  Run(*orders, 2);
  EXPECT_TRUE(orders->IsOpen(id));
  // The app ends, and starts again.
  orders = Start();
  int delivered = 0;
  orders->OnDelivered = [&](const std::string&) { ++delivered; };
  Run(*orders);
  EXPECT_FALSE(orders->IsOpen(id));
  EXPECT_EQ(delivered, 1);
  EXPECT_EQ(Balance(), Before + 100);
}

TEST_F(StoreOrdersTest, WhoeverReadsTheStoresPageForLongHearsThatTheOrderHasArrived) {
  DesktopStore store([](const std::function<void()>& job) { job(); }, Start(),
                     [this](const StoreProduct&) {
                       // Reading the page takes a minute on the clock but no update runs
                       // meanwhile, so the store sees the time jump by 60 seconds. That must not
                       // count as waiting in vain for the order.
                       Now += 60;
                       return true;
                     });
  Run(store, 1);
  std::optional<PurchaseResult> told;
  store.Buy({.Id = "city.el.100"}, [&](PurchaseResult result) { told = result; });
  Run(store);
  EXPECT_EQ(told, PurchaseResult::Bought);
}

TEST_F(StoreOrdersTest, AnOrderIsForTheOneWhoHasPlacedIt) {
  auto orders = Start();
  const std::string id = orders->Add("city.el.100");
  // Bob gets Ann's working token, so only the name can hold the order back. Below, the right name
  // with an empty token must not send or lose it either.
  const StoreOrders::Buyer ann = std::exchange(Buyer, {"bob", Ann.Token});
  Run(*orders);
  EXPECT_EQ(Balance(), Before);
  Buyer = {"ann", ""};
  Run(*orders);
  EXPECT_TRUE(orders->IsOpen(id));
  Buyer = ann;
  Run(*orders);
  EXPECT_EQ(Balance(), Before + 100);
}

TEST_F(StoreOrdersTest, WhatTheCityRefusesHoldsUpNobody) {
  auto orders = Start();
  std::vector<std::string> refused;
  orders->OnRefused = [&](const std::string& id) { refused.push_back(id); };
  // A 403 is final and closes the order, unlike the 500 above, after which it is tried again.
  Town.Script().Once("/store/orders", CityScript::Status(403));
  const std::string beyondTheLimit = orders->Add("city.el.100");
  Run(*orders, 2);
  EXPECT_FALSE(orders->IsOpen(beyondTheLimit));
  const std::string unknown = orders->Add("city.el.7");
  orders->Add("city.el.500");
  Run(*orders);
  EXPECT_FALSE(orders->IsOpen(unknown));
  EXPECT_EQ(refused, (std::vector{beyondTheLimit, unknown}));
  // All 520 come from city.el.500; the two refused orders add nothing.
  EXPECT_EQ(Balance(), Before + 520);
}

}  // namespace

}  // namespace Zorvan
