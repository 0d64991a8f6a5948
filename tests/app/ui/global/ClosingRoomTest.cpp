/*
 * Checks that a host whose room is open is asked before any way to the title screen closes it.
 * Each way is walked through the menu up to the question and cancelled there, which must leave her
 * in the room and its row in open_rooms. The last walk agrees, and then the title must come and
 * the row be gone.
 */
#include <gtest/gtest.h>

#include "tests/app/room/RoomTest.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class ClosingRoomTest : public RoomTest {
 protected:
  static constexpr const char* Question = "公開を終了しますか";

  static void Open(Visitor& host) {
    for (const char* control : {"inviteButton", "inviteShareButton", "closeButton"})
      host.Tap(control);
    AwaitRest(host);
  }
};

// With a host who is a guest of the city: what needs an account offers her the title.
TEST_F(ClosingRoomTest, NoWayToTheTitleTurnsTheVisitorsOutUnasked) {
  Visitor& mio = AtHome();
  Open(mio);
  for (const std::vector<std::string>& way :
       {std::vector<std::string>{"SideMenuMyRoomCustomizeButton/overlayButton"},
        {"SideMenuSettingButton/button", "returnToTitleButton"},
        {"SideMenuSettingButton/button", "logoutButton"},
        {"SideMenuSettingButton/button", "accountDeleteButton"}}) {
    SCOPED_TRACE(way.back());
    mio.Tap(MenuButton);
    for (const std::string& control : way) mio.Tap(control);
    mio.Tap("okButton");
    mio.WaitForText(Question);
    mio.Tap("cancelButton");
    AwaitRest(mio);
    EXPECT_EQ(mio.SceneName(), "UserRoom");
    EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 1);
    // The settings may still lie over the menu after the cancel, and some ways go deeper than
    // others, so this goes back until the next way can start from the menu button.
    while (!mio.CanPress(MenuButton)) {
      mio.PressBack();
      AwaitRest(mio);
    }
  }
  mio.Tap(MenuButton);
  mio.Tap("SideMenuMyRoomCustomizeButton/overlayButton");
  mio.Tap("okButton");
  mio.WaitForText(Question);
  mio.Tap("okButton");
  EXPECT_SOON(mio, mio.SceneName() == "Title");
  EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 0);
}

}  // namespace

}  // namespace Zorvan
