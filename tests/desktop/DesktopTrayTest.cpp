/*
 * Drives the tray with clock values set by hand and keeps one log of what it shows, raises and
 * delivers, so a single comparison checks both the events and their order. The show callback keeps
 * the click handler, which the test calls later as the user's click.
 */
#include <gmock/gmock.h>

#include "desktop/notifications/DesktopTray.h"
#include "engine/device/Device.h"

namespace Zorvan {

namespace {

using testing::ElementsAre;

class DesktopTrayTest : public testing::Test {
 protected:
  DesktopTrayTest() {
    Phone.Push->OnMessage = [this](const PushMessage& message) {
      Log.push_back((message.IsOpenedFromTray ? "opened " : "arrived ") + *message.Find("data"));
    };
  }

  std::vector<std::string> Log;
  std::function<void()> Click;
  Device Phone{[](std::function<void()> job) { job(); }};
  // Takes Phone, so it has to be declared after it.
  DesktopTray Tray{Phone,
                   {.Show =
                        [this](const std::string& title, const std::string&, auto onClick) {
                          Log.push_back("show " + title);
                          Click = onClick;
                        },
                    .RaiseWindow = [this] { Log.push_back("raise"); }}};
};

TEST_F(DesktopTrayTest, ANotificationShowsWhenDueAndItsClickLeadsIntoTheApp) {
  Tray.Update(100);
  Tray.Schedule({.Title = "a", .DelaySeconds = 5, .Data = "1"});
  Tray.Update(104.9);
  EXPECT_THAT(Log, ElementsAre());
  // Due at 100 + 5 = 105: nothing shows at 104.9, and the update at 106 must not show it again.
  Tray.Update(105);
  Tray.Update(106);
  Click();
  EXPECT_THAT(Log, ElementsAre("show a", "raise", "opened 1"));
}

}  // namespace

}  // namespace Zorvan
