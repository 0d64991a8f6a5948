#include "tests/app/startup/CityAppTest.h"

namespace Zorvan {
namespace {

class LoginTest : public CityAppTest {};

TEST_F(LoginTest, AGuestGetsFromTheIconToTheFirstSceneAndComesBack) {
  App().EnterCityAsGuest("ハナ");
  EXPECT_EQ(App().SceneName(), "MyRoom");
  EXPECT_TRUE(App().IsTextShown("ハナ"));

  Restart();
  App().Tap("guestLoginButton");
  App().WaitFor("titleButton");
  EXPECT_TRUE(App().IsTextShown("ハナ"));
}

}  // namespace
}  // namespace Zorvan
