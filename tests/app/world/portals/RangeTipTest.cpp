/*
 * Walks a visitor into the boxes of the test square and checks the paged tips that open there.
 * AddTips sets up three tips, ArriveUnread brings in somebody who has read none of them, and
 * ReadToTheEnd pages to the close button, after which the next waiting tip can open. What was read
 * is kept in the preferences.
 */
#include "app/masterdata/tables/TipTables.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/world/portals/tips/RangeTipPortalController.h"
#include "app/world/portals/tips/RangeTipPriorityHandler.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/store/PreferenceStore.h"
#include "engine/ui/RectTransform.h"
#include "tests/app/world/portals/PortalTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// Tips 5 and 3 lie on each other, and 5 has a second box. Tip 1 has no pages.
constexpr Vector3 Both{0, 0, 10}, SecondBox{10, 0, 10}, Empty{20, 0, 10};

class RangeTipTest : public PortalTest {
 protected:
  RangeTipTest() : PortalTest(AddTips) {}

  static void AddTips(AllMasterdata& master) {
    // Tip 3 ends on day 10, so it runs on day 9, when visitors arrive, and is over on day 11, to
    // which the last test moves the clock.
    master.MasterRangeTips = {{3, TestPlace, 3, 0, LongAgo, Day(10), 3},
                              {5, TestPlace, 5, 0, LongAgo, Never, 5},
                              {1, TestPlace, 1, 0, LongAgo, Never, 1}};
    // Positions are in thousandths: 10000, 0, 10000 is SecondBox at {10, 0, 10}.
    master.MasterRangeGroups = {{1, 3, 2000, 2000, 0, 0, 10000},
                                {2, 5, 2000, 2000, 0, 0, 10000},
                                {3, 5, 2000, 2000, 10000, 0, 10000},
                                {4, 1, 2000, 2000, 20000, 0, 10000}};
    using enum EnumRangeTipsPageLinkType;
    // The third number is the page's place in its tip, so tip 5 reads first, second, last although
    // its rows are stored in another order.
    master.MasterRangeTipsPages = {{1, 5, 3, OPEN_BROWSER_BUTTON, "More",
                                    "https://example.org/more", "last", "…", "no/such.png"},
                                   {2, 5, 1, NOTHING, "", "", "first", "…", "tips/fountain.png"},
                                   {3, 5, 2, NOTHING, "", "", "second", "…", "tips/gate.png"},
                                   {4, 3, 1, NOTHING, "", "", "lesser", LongLink(), "tips/gate.png"}};
  }

  // A city may send a word without end.
  static std::string LongLink() {
    const std::string word(50'000, 'a');
    return "See <link='https://" + word + "'>" + word + "</link>";
  }

  Visitor& ArriveUnread() {
    SetDay(9);
    Visitor& visitor = Out.SignIn();
    // The marks must go before the place is entered, because a place entered with every tip read
    // gets no tip controllers.
    for (const char* id : {"1", "3", "5"})
      Platform::Current().Preferences().DeleteKey(std::string("RangeTipRead_ID_") + id);
    visitor.GoTo(TestPlace);
    return visitor;
  }
  static void ReadToTheEnd(Visitor& visitor) {
    // The second between taps lets a page finish turning. A last page has no right arrow, so there
    // the loop ends at once and only the close button is tapped.
    for (visitor.Step(1); visitor.Find("rightArrow"); visitor.Step(1)) visitor.Tap("rightArrow");
    visitor.Tap("closeButton");
    AwaitRest(visitor);
  }
};

TEST_F(RangeTipTest, PagesTurnOneAtATimeAndOnlyTheLastCloses) {
  Visitor& mio = ArriveUnread();
  StepInto(mio, SecondBox);
  mio.Step(1);
  EXPECT_TRUE(mio.Player()->IsPaused());
  EXPECT_EQ(mio.TextOf("title"), "first");
  EXPECT_FALSE(mio.Find("leftArrow") || mio.Find("closeButton") || mio.Find("linkButton"));
  mio.PressBack();
  mio.Step(1);
  EXPECT_EQ(mio.TextOf("title"), "second") << "the key reads on like the arrow";
  mio.Tap("leftArrow");
  AwaitRest(mio);

  // The point is taken once, so both taps land on it with no step between them. Only the first may
  // turn a page: the title ends at "second", not at "last".
  const Vector2 arrow = RectTransform::Of(mio.Find("rightArrow"))->WorldRect().Center();
  mio.TapAt(arrow);
  mio.TapAt(arrow);
  EXPECT_SOON(mio, mio.TextOf("title") == "second");
  mio.Tap("leftArrow");
  mio.Step(1);
  EXPECT_EQ(mio.TextOf("title"), "first");
  // From "first" the swipes lead to "second" and "last", and the third finds no further page.
  for (int swipe = 0; swipe < 3; ++swipe) {
    mio.Drag("title", {-200, 0});
    AwaitRest(mio);
  }
  EXPECT_EQ(mio.TextOf("title"), "last");
  mio.Tap("linkButton");
  EXPECT_SOON(mio, Platform::Current().Device().Browser->Opened ==
                       std::vector<std::string>{"https://example.org/more"});
  ReadToTheEnd(mio);
  EXPECT_FALSE(IsDialogOpen() || mio.Player()->IsPaused());
}

TEST_F(RangeTipTest, TipsTakeTurnsAndAreReadOnce) {
  Visitor& mio = ArriveUnread();
  StepInto(mio, Both);
  mio.Step(2);
  EXPECT_FALSE(mio.IsTextShown("lesser"));
  ReadToTheEnd(mio);
  EXPECT_EQ(mio.TextOf("title"), "lesser");
  EXPECT_EQ(mio.TextOf("description"), "See ");
  ReadToTheEnd(mio);

  // The box of a tip that was read elsewhere does not keep the lowest one waiting.
  StepInto(mio, SecondBox);
  EXPECT_FALSE(IsDialogOpen());
  StepInto(mio, Empty);
  // Tip 1 has no pages, yet it opens with a close button to tap.
  ReadToTheEnd(mio);
  mio.GoTo(TestPlace);
  EXPECT_TRUE(All<RangeTipPortalController>().empty());
}

TEST_F(RangeTipTest, ANoticeThatComesAtTheSameMomentIsReadFirst) {
  Visitor& mio = ArriveUnread();
  mio.In([] { OkCancelDialog::OpenAsync({.Message = "You have arrived."}).Forget(); });
  // StepInto would run frames at the origin first and give the notice a head start.
  mio.StandAt(SecondBox);
  mio.Step(2);
  EXPECT_TRUE(mio.IsTextShown("You have arrived.") && !mio.IsTextShown("first"));
  mio.Tap("okButton");
  EXPECT_SOON(mio, mio.IsTextShown("first"));
  ReadToTheEnd(mio);
}

TEST_F(RangeTipTest, ATipThatEndsWhileItWaitsGivesUpItsTurn) {
  Visitor& mio = ArriveUnread();
  StepInto(mio, Both);
  SetDay(11);
  ReadToTheEnd(mio);
  EXPECT_FALSE(IsDialogOpen());
  EXPECT_TRUE(MainSystem::Instance()->RangeTipPriorityHandler->PrioritySet.empty());
}

}  // namespace

}  // namespace Zorvan
