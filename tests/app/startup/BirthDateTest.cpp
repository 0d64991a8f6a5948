/*
 * Opens the age dialog, turns its year, month and day wheels by drag, click or keyboard, and reads
 * the date that they leave in the text. Each opening of the wheels starts from 1 January 1996,
 * whatever was entered before, so the expected dates are counted from there. The dialog's own
 * answer stays pending until an accepted date is confirmed.
 */
#include "app/masterdata/ServerDateTime.h"
#include "app/startup/age/AgeConfirmationDialog.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// It is the first of April 2026 on the test clock.
class BirthDateTest : public ScreenTest {
 protected:
  // Onwards.
  void Turn(const char* wheel, int entries) {
    // One entry is 104 units high on the canvas, and the scale factor turns that into screen
    // pixels. At a factor of 2, three entries make a drag of 624 pixels. A negative count turns
    // back.
    auto* rect = RectTransform::Of(Find(wheel));
    const float pixels = 104 * rect->GetInParents<Canvas>()->ScaleFactor();
    Drag(wheel, {0, pixels * static_cast<float>(entries)}, 3);
    AwaitRest(*this);
  }
  void OpenWheels() {
    WaitFor("inputButton");
    Tap("inputButton");
    WaitFor("finishButton");
    AwaitRest(*this);
  }
  std::string Finish() {
    Press("finishButton");
    AwaitRest(*this);
    return TextOf("ageText");
  }

  // The dialog is opened while the fixture is built, so it is already there when a test body
  // starts.
  Task<AgeConfirmationDialog::Result> Answer = AgeConfirmationDialog::OpenAsync();
};

TEST_F(BirthDateTest, TheWheelsGoRoundAndSkipDaysThatTheMonthLacks) {
  OpenWheels();
  EXPECT_EQ(Finish(), "1996年1月1日");
  OpenWheels();
  // One back from day 1 goes round to 31. February then pulls it down to 29 in 1996, and the step
  // to 1997 further below pulls it down to 28.
  Turn("dayPanel", -1);
  Turn("monthPanel", 1);
  EXPECT_EQ(Finish(), "1996年2月29日");
  OpenWheels();
  Turn("dayPanel", -1);
  Turn("monthPanel", 1);
  Turn("yearPanel", 1);
  EXPECT_EQ(Finish(), "1997年2月28日");
}

TEST_F(BirthDateTest, TheKeyboardAloneCanEnterIt) {
  const auto press = [&](Key key) {
    Input::Current().FeedKey(key, true);
    Input::Current().FeedKey(key, false);
    Step(0.1);
  };
  const auto select = [&](const char* control) {
    for (int i = 0; i < 20 && EventSystem::Current().Selected() != Find(control); ++i)
      press(Key::Tab);
  };
  OpenWheels();
  select("yearPanel");
  // Page up goes back ten years and the arrow one more: 1996 becomes 1985.
  press(Key::PageUp);
  press(Key::Up);
  // It changes nothing.
  press(Key::Enter);
  select("monthPanel");
  // Two back from January passes December and ends at November.
  press(Key::Up);
  press(Key::Up);
  select("dayPanel");
  // November has no day 31 on the way back or on.
  press(Key::Up);
  press(Key::Down);
  press(Key::Down);
  select("finishButton");
  press(Key::Enter);
  EXPECT_SOON(*this, TextOf("ageText") == "1985年11月2日");
}

// Enter closes the open wheels with their date and must not confirm the dialog behind them at the
// same time. Only the third press, with the wheels closed, gives the answer.
TEST_F(BirthDateTest, TheEnterKeyIsForTheWheelsWhileTheyAreOpen) {
  const auto enter = [&] {
    Step(1);
    Input::Current().FeedKey(Key::Enter, true);
    Input::Current().FeedKey(Key::Enter, false);
    Step(1);
  };
  OpenWheels();
  enter();
  EXPECT_EQ(TextOf("ageText"), "1996年1月1日");
  OpenWheels();
  Turn("monthPanel", 1);
  enter();
  EXPECT_EQ(TextOf("ageText"), "1996年2月1日");
  EXPECT_TRUE(Answer.IsPending());
  enter();
  EXPECT_FALSE(Answer.IsPending());
}

TEST_F(BirthDateTest, AClickTurnsToTheNumberUnderThePointer) {
  const auto click = [&](const char* wheel, float onwards) {
    // Later entries lie below the middle, hence the minus sign: two onwards is 208 units down,
    // which turns 1996 to 1998.
    TapAt(RectTransform::Of(Find(wheel))->ToScreen({0, -104 * onwards}));
    AwaitRest(*this);
  };
  OpenWheels();
  click("yearPanel", 2);
  click("monthPanel", 1);
  click("dayPanel", -1);
  EXPECT_EQ(Finish(), "1998年2月28日");
}

TEST_F(BirthDateTest, TheDeviceMayHaveAnyDate) {
  ServerDateTime::SetServerTime(DateTime(2026, 4, 1));
  // The device believes it is 2000, so 2005 would be in the future by its clock. It is accepted
  // because the server's date counts.
  Zorvan::App::Current().Time().SetWallClock(DateTime(2000, 1, 1));
  OpenWheels();
  for (int i = 0; i < 3; ++i) Turn("yearPanel", 3);
  EXPECT_EQ(Finish(), "2005年1月1日");
  Press("okButton");
  EXPECT_SOON(*this, !Answer.IsPending());
}

TEST_F(BirthDateTest, AFutureDateIsRefusedAndAnErasedOneChangesNothing) {
  OpenWheels();
  Turn("yearPanel", 3);
  Press("deleteButton");
  Step(0.5);
  EXPECT_EQ(TextOf("ageText"), "");
  EXPECT_FALSE(CanPress("okButton"));

  OpenWheels();
  for (int i = 0; i < 10; ++i) Turn("yearPanel", 3);
  Turn("monthPanel", 3);
  Turn("dayPanel", 1);
  // This is one day after today and is refused; today itself, entered below, is the last date
  // accepted.
  EXPECT_EQ(Finish(), "2026年4月2日");
  Press("okButton");
  WaitForText("未来日");
  Press("okButton");
  AwaitRest(*this);

  OpenWheels();
  for (int i = 0; i < 10; ++i) Turn("yearPanel", 3);
  Turn("monthPanel", 3);
  EXPECT_EQ(Finish(), "2026年4月1日");
  Press("okButton");
  EXPECT_SOON(*this, !Answer.IsPending());
  EXPECT_EQ(Answer.Result().Month, 4);
}

}  // namespace
}  // namespace Zorvan
