#include "app/api/client/NetworkShieldController.h"
#include "engine/core/SceneManager.h"
#include "tests/support/PlaceTest.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// Mio's line takes 300 ms each way.
class FirstTapTest : public PlaceTest {
 protected:
  static constexpr double RoundTrip = .6;

  FirstTapTest() {
    AwaitRest(Mio);
    Town().Script().Always("*", CityScript::Late(RoundTrip));
  }
  // What the city was asked for while Mio, who has asked for nothing, could not touch the screen.
  std::string AskedBehindAShield(double seconds) {
    const App::Scope scope(Mio.GetApp());
    auto& shields = *App::Current().Scenes().FindFirst<NetworkShieldController>();
    std::string asked;
    for (double passed = 0; passed < seconds; passed += AppDriver::FrameTime) {
      Town().Script().ForgetRequests();
      Mio.Frames(1);
      if (shields.ShieldCount().Value() == 0) continue;
      asked += "|";
      for (const HttpRequest& request : Town().Script().Requests()) asked += request.Url;
    }
    return asked;
  }

  Visitor& Mio = Arrive();
};

TEST_F(FirstTapTest, TheOpenedMenuTakesItWhileItsBadgesStillAsk) {
  Mio.Tap(MenuButton);
  EXPECT_EQ(AskedBehindAShield(.4), "");
  Mio.Press("SideMenuSettingButton/button");
  EXPECT_EQ(AskedBehindAShield(3), "");
  EXPECT_TRUE(Mio.IsTextShown("環境設定"));
}

}  // namespace

}  // namespace Zorvan
