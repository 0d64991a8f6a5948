/*
 * Sets up a shop test: a city loaded from the project's content, one visitor on the plaza who is
 * logged in, and ways to read the balance and open the shop. The destructor ends the outing and
 * expects an empty list of failures.
 */
#pragma once

#include "app/ui/screens/SharedScreens.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "engine/platform/InProject.h"
#include "engine/store/Database.h"
#include "tests/support/AppTest.h"
#include "tour/Outing.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

// A newcomer with an account, out in a city that sells to them.
class ShopFixture : public testing::Test {
 protected:
  explicit ShopFixture(const VisitorProfile& profile = {})
      : Out(CityContent::Load(InProject("/city"))), Mio(Out.Arrive(Plaza, profile)) {
    Player().SetLogInState(Mio.UserId, true);
  }
  // Runs after each test, so a failure that a test provokes on purpose must be taken out before.
  ~ShopFixture() override { EXPECT_EQ(Out.End(), std::vector<std::string>()); }

  UserData& Player() { return SignedIn::User(); }
  // The balance as the app knows it, which can lag behind the city's.
  std::int64_t Balance() { return Player().CharacterData->Coin.Value(); }
  void OpenShop() {
    SharedScreen<ShopViewParam>::Open();
    Mio.WaitFor("package1");
    AwaitRest(Mio);
  }

  static constexpr std::int32_t Plaza = 10101;

  // Has to be declared before Mio: members are built in this order, and Mio is the visitor whom
  // Out lets arrive.
  Outing Out;
  Visitor& Mio;
};

}  // namespace Zorvan
