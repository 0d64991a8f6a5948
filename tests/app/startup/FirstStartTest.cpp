/*
 * Runs the app from its launch to the title and saves a picture of each of the two screens.
 */
#include "tests/app/startup/CityAppTest.h"

namespace Zorvan {
namespace {

class FirstStartTest : public CityAppTest {};

TEST_F(FirstStartTest, SplashLeadsToTheTitle) {
  Step(2);
  SavePicture("/tmp/startup-splash.png");
  WaitFor("guestLoginButton");
  Step(3);
  SavePicture("/tmp/startup-title.png");
}

}  // namespace
}  // namespace Zorvan
