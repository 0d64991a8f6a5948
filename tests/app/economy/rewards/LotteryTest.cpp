/*
 * Enters lotteries and a campaign with written answers, then looks into the city's tables to see
 * what came of it. Row 0 of the list is a lottery that is drawn after its week and leaves a
 * present, and row 1 is a campaign that never ends and asks for texts. Open and Choose lead to an
 * entry, IsEntered reads the state that the list shows, and PassDays moves the clock on to the
 * draw. Several tests script lost or refused answers, to see that an entry counts once or can be
 * tried again.
 */
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/economy/rewards/LotteryPresentView.h"
#include "app/economy/rewards/LotteryView.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/input/Input.h"
#include "tests/app/economy/rewards/RewardsTest.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// What row 0 gives away. The tests find the present in the city by this id.
constexpr int CatHood = 4001;

class LotteryTest : public RewardsTest {
 protected:
  void Open() {
    Me.Await([] { return MainSystem::Instance()->ViewManager->ChangeViewAsync<LotteryView>(); });
    AwaitRest(Me);
  }
  // Needs the open view, since the row is looked up anew in the list with each call.
  LotteryScrollItem* Row(int row) {
    return Me.Find<LoopList<LotteryScrollItem>>("jenreScrollController/scroll")->ItemOf(row);
  }
  void Choose(int row) {
    Me.Press(Row(row)->Owner()->FindChild("button"));
    AwaitRest(Me);
  }
  bool IsEntered(int row) {
    return Row(row)->Row()->CurrentState == LotteryScrollData::State::Applied;
  }
  void PassDays(int days) { Out.SetTime(Out.Now().AddDays(days)); }
};

TEST_F(LotteryTest, TheCityDrawsOnItsDayAndLeavesAPresent) {
  Open();
  ASSERT_FALSE(IsEntered(0));
  Choose(0);
  Use("enterButton");
  // The first morning after the week, by the user's clock.
  const DateTime day = DateTime(2026, 4, 6, 20, 0, 0, 0, DateTime::Kind::Utc).ToLocal();
  // The date depends on the zone: 20:00 UTC on 6 April is already 7 April nine hours further east.
  // The month can stay fixed, as it is April either way.
  EXPECT_NE(Me.TextOf("messageText").find("4月" + std::to_string(day.Day()) + "日"),
            std::string::npos);
  Use("okButton");
  EXPECT_TRUE(IsEntered(0));
  Choose(0);
  // Once entered, the row still opens but offers no second entry.
  EXPECT_FALSE(Me.Find("enterButton"));

  PassDays(8);
  // Asked for after the clock has moved on, and before the table is counted.
  Me.Await([] { return NetworkClientInventory::Current().RequestUpdateCharacterPresents(100, 0); });
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM presents WHERE master_item_id = " +
                           std::to_string(CatHood)),
            1);
}

TEST_F(LotteryTest, NobodyWinsWhatTheyOwnAndCanUseOnlyOnce) {
  // Owned before the entry is made, so the draw has to pass over the one person who entered.
  Out.Give(Me, CatHood);
  Open();
  Choose(0);
  // An entry costs nothing, so the key may answer.
  Me.Step(1);
  // Down and up go in as two separate calls, so that the app sees a whole key press.
  for (const bool isDown : {true, false})
    Me.In([&] { Input::Current().FeedKey(Key::Enter, isDown); });
  Me.WaitUntilGone("enterButton");
  AwaitRest(Me);
  PassDays(8);
  Me.Await([] { return NetworkClientInventory::Current().RequestUpdateCharacterPresents(100, 0); });
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM presents WHERE master_item_id = " +
                           std::to_string(CatHood)),
            0);
  // Without this, the zero above could also mean that nothing has been drawn yet. The entries are
  // gone, so the draw did take place.
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM lottery_entries"), 0) << "the draw is over";
}

TEST_F(LotteryTest, ARefusedEntryCanBeTriedAgainOrLeft) {
  Open();
  Choose(0);
  // Refuses the next flag and no later one, so a second try would go through.
  Town().Script().Once("/system/flag/set",
                       CityScript::Json(SystemFlagSetResponse{SystemFlagSetResponseCode::_1}));
  Use("enterButton");
  Use("okButton");
  EXPECT_TRUE(Me.CanPress("enterButton"));
  Me.PressBack();
  Me.WaitUntilGone("enterButton");
  // Only the question has closed.
  EXPECT_TRUE(Me.Find("jenreScrollController"));
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM lottery_entries"), 0);
}

TEST_F(LotteryTest, WhatNeverEndsShowsNoPeriod) {
  Open();
  // The text is found in row 1 too, though hidden there, so the check is whether it is active and
  // not whether it exists.
  const auto period = [&](int row) { return Row(row)->Owner()->FindDescendant("periodText"); };
  EXPECT_TRUE(period(0)->IsActive());
  EXPECT_FALSE(period(1)->IsActive());
}

TEST_F(LotteryTest, ACampaignThanksOnceHoweverItsAnswersAreLost) {
  Open();
  Choose(1);
  // The button stays shut with no answer and with one. It can be pressed once the second input is
  // filled as well.
  EXPECT_FALSE(Me.CanPress("applyButton"));
  Me.Type("LotteryPresentContainer(Clone)/inputText", "ひろば");
  EXPECT_FALSE(Me.CanPress("applyButton"));
  auto* inputs = Me.Find<PlainList<LotteryPresentContainer>>("inputList");
  inputs->ItemOf(1)->Owner()->FindDescendant("inputText")->Get<InputField>()->SetText("灯り");

  // The application reaches the city but its answer is lost, so the app sends it again. The table
  // must still hold one row at the end.
  Town().Script().Once("/photoContestCampaign/apply", CityScript::Lost());
  // The app's own note of it never arrives.
  Town().Script().Always("/system/flag/set",
                         CityScript::Json(SystemFlagSetResponse{SystemFlagSetResponseCode::_1}));
  Me.Press("applyButton");
  Me.Until([&] { return Me.Find("LotteryPresentRewardDialog(Clone)"); }, "the thanks", 200);
  AwaitRest(Me);
  // From here on the city answers as usual, so the flag can be set while the dialogs are closed.
  Town().Script().Clear();
  while (Me.In([] { return MainSystem::Instance()->Dialog->IsOpenDialog(); })) {
    Back();
  }
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM applications"), 1);
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM lottery_entries"), 1) << "or the flag never goes";
  EXPECT_EQ(Me.TextOf("applyButton"), "応募済み");
  Use("backButton");
  // Opened afresh, the list must still show the campaign as entered.
  Open();
  EXPECT_TRUE(IsEntered(1));
}

TEST_F(LotteryTest, WhatIsEnteredWaitsWhileANoticeLeadsToThePresents) {
  Open();
  Choose(1);
  Me.Type("LotteryPresentContainer(Clone)/inputText", "ひろば");
  // Opens the item box over the half-written campaign, as a notice would. Going back must find the
  // same text in the input.
  SharedScreen<ItemBoxParam>::Open();
  Me.WaitFor("ItemBoxView(Clone)");
  AwaitRest(Me);
  Back();
  EXPECT_EQ(Me.Find<InputField>("LotteryPresentContainer(Clone)/inputText")->GetText(), "ひろば");
}

TEST_F(LotteryTest, TheMenuMarksWhatIsNewUntilItWasSeen) {
  // Closes the menu again, so each call starts from the same screen.
  const auto mark = [&] {
    Use(MenuButton);
    const bool isMarked = Me.Find("SideMenuLotteryButton/badge") != nullptr;
    Back();
    return isMarked;
  };
  EXPECT_TRUE(mark());
  Use(MenuButton);
  Use("SideMenuLotteryButton/button");
  ASSERT_TRUE(Me.Find("jenreScrollController"));
  Use("backButton");
  Back();
  EXPECT_FALSE(mark());
  // What was seen belongs to a login, so another name brings the mark back.
  SignedIn::User().KeepLogin("somebody else", "");
  EXPECT_TRUE(mark());
}

}  // namespace

}  // namespace Zorvan
