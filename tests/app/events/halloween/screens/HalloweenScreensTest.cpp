/*
 * Plays the event's round as a visitor would and checks its screens: clock, points and gauge, the
 * cleaner button, the dialogs, and the result with its rewards. The main fixture waits for the
 * Play state in its constructor, so a test body begins with the round running. Tests reach the
 * app's objects through Me.In, the screen through the names of its objects, and count requests
 * with Asked. Those about sharing need a fixed order: Finish, close the first reward, wait for
 * rest, then ShareTitle. The last fixture leaves out the wait for Play, to turn the screen while
 * the round is still starting.
 */
#include <algorithm>
#include <filesystem>

#include "app/core/MainSystem.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/game/ScoreManager.h"
#include "app/events/halloween/game/TimeManager.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/screens/Halloween2023EventRankListDialog.h"
#include "app/events/halloween/screens/Halloween2023StageResultView.h"
#include "app/events/halloween/screens/Halloween2023StageView.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/store/Database.h"
#include "engine/store/FileStore.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/Cast.h"
#include "tour/ItemBoxSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

using GameState = RubbishGame::GameState;

// Somebody in the middle of a round on the real street.
class HalloweenScreensTest : public PlaceTest {
 protected:
  // Me is bound only when Enter returns, so Enter has to work with its own local reference and
  // must not touch Me, Clock or the other helpers.
  HalloweenScreensTest() : Me(Enter()) {}

  Visitor& Enter() {
    Out.SetCityHour(19);
    Visitor& visitor = Arrive({}, 50101);
    visitor.Until(
        [&] { return visitor.In([] { return Game().CurrentState.Value() == GameState::Play; }); },
        "the round");
    return visitor;
  }
  static RubbishGame& Game() { return *RubbishGame::Instance(); }
  static ViewManager& Views() { return *MainSystem::Instance()->ViewManager; }
  bool HasDialog() {
    return Me.In([] { return MainSystem::Instance()->Dialog->IsOpenDialog(); });
  }

  // The digits that can be seen, from the left.
  std::string Number(std::string_view path) {
    // Reads a number back from its pictures. The digits lie side by side in the texture, so a
    // sprite that starts at 60 and is 20 wide shows 60 / 20 = 3. The pairs begin with the place on
    // screen, so sorting puts them in reading order whatever the order of the children.
    std::vector<std::pair<float, char>> digits;
    for (SceneObject* digit : Me.Find(path)->Children()) {
      const auto* image = digit->Get<Image>();
      if (!image || !digit->IsActive()) continue;
      const Sprite& sprite = *image->GetSprite();
      const int value = static_cast<int>(sprite.Area().X / sprite.Area().Width);
      digits.emplace_back(digit->LocalPosition().X, static_cast<char>('0' + value));
    }
    std::ranges::sort(digits);
    std::string text;
    for (const auto& [place, digit] : digits) text += digit;
    return text;
  }
  std::string Clock() { return Number("minuteObject") + ":" + Number("secondObject"); }
  bool IsClockOrange() {
    return Me.Find<Image>("colonImage")->GetSprite()->Name.find("orange") != std::string::npos;
  }

  void StandAtRubbish() {
    const auto find = [] { return App::Current().Scenes().FindFirst<HalloweenItem>(); };
    // Waits first, because the lookup gives null while no item is in the scene. Only X and Z are
    // taken from the item, so the player stands at height 0.
    Me.Until([&] { return Me.In(find) != nullptr; }, "rubbish", 10);
    const Vector3 place = Me.In(find)->Owner()->Position();
    Me.StandAt({place.X, 0, place.Z});
  }
  void Own(std::int32_t item, int count) { HandOver(Town(), Me, item, count); }

  // Leaves the round by its exit button and the question that follows. The points go in first,
  // while the round still runs; snsButton tells that the result is on screen.
  void Finish(int points) {
    Me.In([&] { Game().ScoreManager()->AddScore(points, 0); });
    Me.Tap("exitButton");
    Me.Tap("okButton");
    Me.WaitFor("snsButton");
  }

  // The picture goes after a second: by then whoever got it has it.
  void ShareTitle(std::size_t time) {
    Me.Tap("snsButton");
    // The lambda returns auto& so that shared is the live list and not a copy. Otherwise the wait
    // below would look at the same old size until it timed out.
    const auto& shared =
        Me.In([]() -> auto& { return Platform::Current().Device().Sharing->Shared; });
    // time is the number of shares so far in this test, beginning with 1, and not a duration.
    Me.Until([&] { return shared.size() == time; }, "the share sheet", 10);
    EXPECT_TRUE(shared.back().Text.starts_with("あなたは「ほうき見習い」です。"));
    EXPECT_TRUE(std::filesystem::exists(shared.back().FilePath));
    Me.Step(1.2);
    EXPECT_FALSE(std::filesystem::exists(shared.back().FilePath));
  }

  Visitor& Me;
};

TEST_F(HalloweenScreensTest, TheClockTurnsOrangeForTheLastTenSecondsAndStopsAtZero) {
  struct Case {
    double Seconds;
    const char* Shown;
    bool IsOrange;
  };
  // Seconds are cut, not rounded: 10.9 reads 00:10 and is orange already, while 11 is not. A time
  // below zero stays at 00:00.
  for (const Case& c : std::initializer_list<Case>{{65, "01:05", false},
                                                   {11, "00:11", false},
                                                   {10.9, "00:10", true},
                                                   {0, "00:00", true},
                                                   {-1.5, "00:00", true}}) {
    Me.In([&] {
      // SetDayText takes ticks, ten million to the second, so 65 seconds go in as 650,000,000.
      Views().GetMainView<Halloween2023StageView>()->SetDayText(
          static_cast<std::int64_t>(c.Seconds * 10'000'000));
    });
    EXPECT_EQ(Clock(), c.Shown);
    EXPECT_EQ(IsClockOrange(), c.IsOrange) << c.Seconds;
  }
}

TEST_F(HalloweenScreensTest, ATurnedScreenKeepsPointsPowerAndTime) {
  Me.In([] { Game().ScoreManager()->AddScore(120, 50); });
  Me.Step(7);
  EXPECT_EQ(Number("scoreImageObject"), "120");
  const float gauge = Me.Find<Image>("gaugeImage")->FillAmount();
  EXPECT_GT(gauge, 0.3f);
  // The first turn goes to the other layout and the second comes back, so the values have to
  // survive the change in both directions.
  for (int i = 0; i < 2; ++i) {
    const std::string time = Clock();
    Turn(Me);
    Me.Frames(3);
    // Beside the stick, or above it.
    EXPECT_EQ(Me.Find<RectTransform>("cleanerButton")->AnchoredPosition().Y, i == 0 ? 24 : 300);
    EXPECT_EQ(Number("scoreImageObject"), "120");
    EXPECT_EQ(Me.Find<Image>("gaugeImage")->FillAmount(), gauge);
    EXPECT_NE(Clock(), "01:00");
    // Texts of the form mm:ss sort like the times they show, so this says that the clock did not
    // go up with the turn.
    EXPECT_LE(Clock(), time);
  }
  // Points that come after the turns must still reach the view now on screen: 120 + 10 = 130.
  Me.In([] { Game().ScoreManager()->AddScore(10, 0); });
  EXPECT_EQ(Number("scoreImageObject"), "130");
}

TEST_F(HalloweenScreensTest, TheButtonAndItsKeyCleanUpWhereThePlayerStands) {
  // Away from rubbish the button can't be pressed, which makes the wait for it further down mean
  // something.
  EXPECT_FALSE(Me.CanPress("cleanerButton/button"));
  for (const bool byKey : {false, true}) {
    // Read anew in each pass, since the first cleaning has already raised the score by the time
    // the key is tried.
    const int before = Me.In([] { return Game().ScoreManager()->CurrentScore.Value(); });
    StandAtRubbish();
    Me.Until([&] { return Me.CanPress("cleanerButton/button"); }, "the button", 5);
    EXPECT_TRUE(Me.Find("talkBalloonImage"));
    if (byKey) {
      Me.In([] { Input::Current().FeedKey(Key::E, true); });
      // The key stays down for two frames, so the press is there to be seen before the release.
      Me.Frames(2);
      Me.In([] { Input::Current().FeedKey(Key::E, false); });
    } else {
      Me.Press("cleanerButton/button");
    }
    Me.Until(
        [&] { return Me.In([&] { return Game().ScoreManager()->CurrentScore.Value() > before; }); },
        "the points", 10);
  }
}

TEST_F(HalloweenScreensTest, NothingLightComesBetweenTheStreetAndItsResult) {
  Me.Tap("exitButton");
  Me.Tap("okButton");
  Me.WaitFor("ViewShield");
  // The shield covers the change of views; a low green value rules out a white or otherwise bright
  // one.
  EXPECT_LT(Me.Find<Image>("ViewShield")->GetColor().G, 0.3f);
}

TEST_F(HalloweenScreensTest, TheChatsFieldLiesBesideTheCleaner) {
  Me.Tap("LiveChatToggle/button");
  // The places are compared in world space, so the field has to have stopped moving before they
  // are read.
  AwaitRest(Me);
  const Rect field = RectTransform::Of(Me.Find("chatInput"))->WorldRect();
  const Rect cleaner = RectTransform::Of(Me.Find("cleanerButton"))->WorldRect();
  EXPECT_LE(field.MaxX(), cleaner.X);
  EXPECT_GT(field.Width, cleaner.Width);
}

TEST_F(HalloweenScreensTest, WhoOwnsNoCleanerIsToldWhereToGetOne) {
  Me.Tap("itemSelectButton");
  Me.WaitForText("自販機");
  Me.Tap("okButton");
  Me.Step(1);
  EXPECT_FALSE(HasDialog());
}

TEST_F(HalloweenScreensTest, ACleanerIsChosenInTwoSteps) {
  // 7213 is handed over first, yet the dialog has to open with 7211, of which there are two.
  Own(7213, 1);
  Own(7211, 2);
  Me.Tap("itemSelectButton");
  Me.WaitFor("selectButton");
  // In the order of the cleaners' table, whatever the inventory's.
  EXPECT_EQ(Me.TextOf("itemNameText"), "かぼちゃクリーナー");
  EXPECT_EQ(Me.TextOf("itemCountText"), "× 2");

  Me.Tap("selectButton");
  // A no closes just the question and sends nothing. The choice stays open, so selectButton can be
  // tapped again without going through itemSelectButton.
  Me.Tap("noButton");
  Me.Step(1);
  EXPECT_EQ(Asked("/halloween2023/game/useItem"), 0u);
  Me.Tap("selectButton");
  Me.WaitForText("スコア倍率 1.2倍 / ゲージ倍率 1.2倍");
  Me.Tap("yesButton");
  Me.Step(1);
  EXPECT_FALSE(HasDialog());
  EXPECT_EQ(Asked("/halloween2023/game/useItem"), 1u);

  // The round goes on meanwhile: the enter key is quicker.
  Me.Tap("itemSelectButton");
  Me.Tap("selectButton");
  Me.WaitFor("yesButton");
  Me.Step(1);
  Me.In([] { Input::Current().FeedKey(Key::Enter, true); });
  Me.Step(1);
  EXPECT_EQ(Asked("/halloween2023/game/useItem"), 2u);
}

TEST_F(HalloweenScreensTest, TheTitleListMarksTheOwnTitle) {
  // An ended game is written straight into the town's database before the list is opened, so that
  // the list finds 5200 points without a round being played for them.
  Town().Edit([&](Database& db) {
    db.Run(
        "INSERT INTO halloween_games (id, character_id, started_at, ended_at, points) "
        "VALUES ('old', ?, 0, 1, 5200)",
        Me.CharacterId);
  });
  Me.Tap("rankListButton");
  Me.WaitForText("5200");
  AwaitRest(Me);
  auto* list = Me.Find<LoopList<Halloween2023EventRankListScrollItem>>("rankList");
  for (int row = 0; row < static_cast<int>(list->Rows().size()); ++row) {
    // Rows without an item are passed over. Of the others, the fifth must be marked and no other
    // may be.
    if (const auto* item = list->ItemOf(row)) {
      EXPECT_EQ(item->Owner()->FindDescendant("selectBg")->IsActive(), row == 4) << row;
    }
  }
  EXPECT_TRUE(Me.IsTextShown("夜そうじの達人"));
  Me.PressBack();
  Me.Step(1);
  EXPECT_FALSE(HasDialog());
}

TEST_F(HalloweenScreensTest, OnlyWhoSaysSoLeavesTheRound) {
  Me.Tap("exitButton");
  Me.WaitForText("退出しますか");
  // Going back counts as a no: three seconds later no end has been sent. Finish then says yes, and
  // exactly one is.
  Me.PressBack();
  Me.Step(3);
  EXPECT_EQ(Asked("/halloween2023/game/end"), 0u);
  Finish(0);
  EXPECT_EQ(Asked("/halloween2023/game/end"), 1u);
}

TEST_F(HalloweenScreensTest, TheRankRisesAndTheRewardComes) {
  Finish(130);
  // The way out is shut until the reward has been shown, so nobody can leave before it.
  EXPECT_FALSE(Me.CanPress("exitButton"));
  Me.WaitForText("クリーンエネルギー");
  EXPECT_TRUE(Me.Find<Image>("rankIcon")->GetSprite()->Name.find("rank_c") != std::string::npos);
  // The first step back closes the reward, the second leaves the result for the own room.
  Me.PressBack();
  Me.WaitForText("130");
  Me.PressBack();
  Me.Until([&] { return Me.SceneName() == "MyRoom"; }, "the own room");
}

TEST_F(HalloweenScreensTest, ATurnWhileTheRankRisesBringsTheRewardOnce) {
  Finish(400);
  // The turn comes while the rank is still rising. The new view has to go on to the end of it,
  // here rank_s for 400 points, and show the reward.
  Me.Step(1);
  Turn(Me);
  Me.WaitForText("クリーンエネルギー");
  EXPECT_EQ(Me.Find<Image>("rankIcon")->GetSprite()->Name, "Halloween2023/Result/rank_s");
  Me.PressBack();
  Turn(Me);
  // Leaves time for a second reward to turn up, which the turn after the first one must not cause.
  Me.Step(3);
  EXPECT_FALSE(HasDialog());
  EXPECT_TRUE(Me.CanPress("retryButton"));
}

TEST_F(HalloweenScreensTest, TheSharesRewardIsToldOfThoughTheScreenTurnsMeanwhile) {
  Finish(10);
  Me.WaitForText("クリーンエネルギー");
  Me.PressBack();
  AwaitRest(Me);
  ShareTitle(1);
  // The answer comes a second late, so the turn 0.3 seconds after the press falls between request
  // and answer. The reward has to appear on the view that replaced the one which asked.
  Town().Script().Once("/halloween2023/game/notifySnsShared", CityScript::Late(1));
  Me.Press("exitButton");
  Me.Step(0.3);
  Turn(Me);
  Me.WaitForText("クリーンエネルギー");
}

TEST_F(HalloweenScreensTest, ASharedTitleBringsOneReward) {
  Finish(10);
  Me.WaitForText("クリーンエネルギー");
  Me.PressBack();
  AwaitRest(Me);
  ShareTitle(1);
  // The first touch claims it, also one that would leave.
  Me.Press("exitButton");
  Me.WaitForText("クリーンエネルギー");
  Me.PressBack();
  AwaitRest(Me);
  // Sharing again works, but brings nothing more: the next press on exitButton leaves at once, and
  // the count of requests stays at one.
  ShareTitle(2);
  Me.Press("exitButton");
  Me.Until([&] { return Me.SceneName() == "MyRoom"; }, "the own room");
  EXPECT_EQ(Asked("/halloween2023/game/notifySnsShared"), 1u);
}

TEST_F(HalloweenScreensTest, NobodyPlaysAgainWithoutTheRewardForSharing) {
  Finish(10);
  Me.WaitForText("クリーンエネルギー");
  Me.PressBack();
  AwaitRest(Me);
  ShareTitle(1);
  // With the keyboard: no finger has claimed it yet.
  Me.In([&] { Me.Find<Button>("retryButton")->Click(); });
  Me.WaitForText("クリーンエネルギー");
  EXPECT_EQ(Asked("/halloween2023/game/notifySnsShared"), 1u);
}

TEST_F(HalloweenScreensTest, WhoComesBackFromThePictureGetsTheReward) {
  Finish(10);
  Me.WaitForText("クリーンエネルギー");
  Me.PressBack();
  AwaitRest(Me);
  ShareTitle(1);
  Me.In([] {
    // Losing the focus and getting it back is what the app sees of a trip to another app. No
    // button is touched here, so the return alone has to claim the reward.
    App::Current().SetFocused(false);
    App::Current().SetFocused(true);
  });
  Me.WaitForText("クリーンエネルギー");
}

TEST_F(HalloweenScreensTest, MissingRowsLeaveTheScreensWhole) {
  Me.In([] {
    auto* view = Views().GetMainView<Halloween2023StageView>();
    view->SetScoreValue({.BaseScore = 7777, .Gained = 9, .Total = 9});
  });
  Me.Step(0.2);
  // The text comes from Gained, and it has to go away by itself afterwards even with this base
  // score.
  EXPECT_EQ(Me.TextOf("getPointText"), "+ 9");
  EXPECT_SOON(Me, !Me.Find("getPointText"));
}

// Kept apart from HalloweenScreensTest, whose constructor returns only when the round is already
// in Play, too late for a turn during the start.
class HalloweenArrivalTest : public PlaceTest {};

TEST_F(HalloweenArrivalTest, ATurnDuringTheFirstBannerDoesNotKeepTheRoundFromBeginning) {
  Out.SetCityHour(19);
  Visitor& mio = Arrive({}, 50101);
  mio.WaitFor("exitButton");
  mio.Step(0.3);
  Turn(mio);
  // The state has to reach Play although the view that was there at the start has been replaced by
  // the turn.
  mio.Until(
      [&] {
        return mio.In(
            [] { return RubbishGame::Instance()->CurrentState.Value() == GameState::Play; });
      },
      "the round", 5);
  EXPECT_TRUE(mio.CanPress("exitButton"));
}

}  // namespace
}  // namespace Zorvan
