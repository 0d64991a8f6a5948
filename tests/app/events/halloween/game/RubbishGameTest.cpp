/*
 * Plays rounds of the street game through a visitor's app and checks the state, the score, the
 * requests that reach the city and the screen left at the end. Enter goes to the street and
 * returns once the round is in Play; Score and Use then act on the RubbishGame that RoundOf finds
 * for that visitor. Failures are set up through Town().Script(), the relay or Weather just before
 * the step that should meet them. Tests about the start of a round use Arrive instead, because
 * Enter has already passed it.
 */
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/halloween2023/Halloween2023Records.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/screens/Halloween2023StageResultView.h"
#include "app/events/halloween/screens/Halloween2023StageView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "city/relay/Relay.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/store/Database.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/HalloweenSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

using GameState = RubbishGame::GameState;

constexpr std::int32_t PumpkinLane = 50101, GhostCleaner = 7213;

// The street itself, on the first evening of April.
class RubbishGameTest : public PlaceTest {
 protected:
  // Set before anybody arrives, so every visitor of a test finds the same hour.
  RubbishGameTest() { Out.SetCityHour(19); }

  Visitor& Enter(const VisitorProfile& profile = {}) {
    Visitor& visitor = Arrive(profile, PumpkinLane);
    WaitForRound(visitor, GameState::Play);
    return visitor;
  }
  // Tells only that a main view of this type exists. What can be read or pressed on it is checked
  // apart, with IsTextShown or CanPress.
  template <class TView>
  static bool Shows(Visitor& visitor) {
    return visitor.In(
        [] { return MainSystem::Instance()->ViewManager->GetMainView<TView>() != nullptr; });
  }
  static GameState StateOf(Visitor& visitor) { return RoundOf(visitor)->CurrentState.Value(); }
  // Each call passes 20 as the second amount. With the cleaner on, the test further down reads a
  // CurrentPower of 40 after one such call.
  static void Score(Visitor& visitor, std::int32_t score) {
    visitor.In([&] { RoundOf(visitor)->ScoreManager()->AddScore(score, 20); });
  }
  static std::int32_t ScoreOf(Visitor& visitor) {
    return RoundOf(visitor)->ScoreManager()->CurrentScore.Value();
  }
  static std::int32_t CleanerOf(Visitor& visitor) {
    return visitor.Player()->Get<HalloweenPlayer>()->CurrentEquipItemId.Value();
  }

  // The city gives the item first, and the inventory request then lets the visitor's app learn of
  // it. The id names this one piece, so two grants of the same masterItemId can be told apart.
  std::string Grant(Visitor& visitor, std::int32_t masterItemId) {
    const std::string id = Out.Give(visitor, masterItemId);
    visitor.Await([] { return NetworkClientItem::Current().RequestItemInventory(); });
    return id;
  }
  // The master record is dereferenced at once, so masterItemId must exist in the master data.
  // Await holds the references in the lambda valid until the request is over.
  static void Use(Visitor& visitor, std::int32_t masterItemId, const std::string& itemId) {
    visitor.Await([&] {
      return RoundOf(visitor)->GameUseItemApiSendRequest(
          *MasterDataManager::Current().Item->GetRecordById(masterItemId), itemId);
    });
  }
};

// Nobody calls FinishGame here: the clock alone ends the round, somewhere after the 55 seconds at
// which it must still be running.
TEST_F(RubbishGameTest, ARoundLastsAMinuteAndThenShowsWhatItCameTo) {
  Visitor& mio = Enter();
  Score(mio, 30);
  mio.Step(55);
  EXPECT_EQ(StateOf(mio), GameState::Play);
  WaitForRound(mio, GameState::Finished);
  EXPECT_EQ(Asked("/halloween2023/game/end"), 1u);
  EXPECT_SOON(mio, Shows<Halloween2023StageResultView>(mio));
  EXPECT_TRUE(mio.IsTextShown("30"));
}

// The visitor arrives elsewhere first, so that the tips can be forgotten before the street is
// entered. Twenty seconds without a start request show that the round waits for the reader and not
// for a timer.
TEST_F(RubbishGameTest, TheFirstTipsAreReadBeforeTheRoundBegins) {
  Visitor& mio = Arrive();
  ForgetTipsOfTheRound(mio);
  mio.GoTo(PumpkinLane);
  mio.Step(20);
  EXPECT_EQ(Asked("/halloween2023/game/start"), 0u);
  for (int page = 0; page < 2; ++page) {
    mio.Tap("rightButton");
    AwaitRest(mio);
  }
  mio.Tap("closeButton");
  WaitForRound(mio, GameState::Play);
}

TEST_F(RubbishGameTest, WhoeverLeavesAsTheTimeRunsOutEndsTheRoundOnce) {
  Visitor& mio = Enter();
  // RemainingTime counts ten million to the second, so this is one second and 100'000'000 is ten.
  mio.Until([&] { return RoundOf(mio)->TimeManager()->RemainingTime.Value() < 10'000'000; },
            "the last second");
  // The calls fall at 0, 0.7 and 1.4 seconds. With less than a second on the clock they span the
  // moment at which it would end the round itself.
  for (int i = 0; i < 3; ++i) {
    mio.In([&] { RoundOf(mio)->FinishGame(); });
    mio.Step(0.7);
  }
  WaitForRound(mio, GameState::Finished);
  // A second request that comes late gets five seconds to show up before the count is taken.
  mio.Step(5);
  EXPECT_EQ(Asked("/halloween2023/game/end"), 1u);
}

TEST_F(RubbishGameTest, ARoundThatCouldNotBeEndedCanBeEndedAgain) {
  Visitor& mio = Enter();
  // Only the first getUserInfo is answered with the error. The first FinishGame therefore ends in
  // a notice and the round stays in Play, while the second call meets the usual answer and
  // succeeds.
  Town().Script().Once("/halloween2023/getUserInfo",
                       CityScript::Json(Halloween2023GetUserInfoResponse{
                           .ResponseCode = Halloween2023GetUserInfoResponseCode::NOT_EXIST_USER}));
  mio.In([&] { RoundOf(mio)->FinishGame(); });
  mio.Tap("okButton");
  mio.Step(3);
  EXPECT_EQ(StateOf(mio), GameState::Play);
  mio.In([&] { RoundOf(mio)->FinishGame(); });
  WaitForRound(mio, GameState::Finished);
}

TEST_F(RubbishGameTest, WhoeverLosesTheCityAsTheRoundEndsSeesItsPointsOnceItIsBack) {
  Visitor& mio = Enter();
  Score(mio, 30);
  mio.Until([&] { return RoundOf(mio)->TimeManager()->RemainingTime.Value() < 100'000'000; },
            "the last ten seconds");
  // The help pages are opened with less than ten seconds left, so they are still up when the time
  // runs out and have to make way for the result.
  mio.Tap("helpButton");
  mio.WaitFor("TutorialTips(Clone)/rightButton");
  Town().Script().Always("*", CityScript::NoConnection());
  // The script makes the requests fail and IsCut cuts the realtime line, so both ways to the city
  // are gone. Both are restored again before the result is awaited.
  mio.In([] { MemoryNetwork::Current().Weather().IsCut = true; });
  // This request is not awaited. It gives the app something to fail at, so that it meets the loss
  // while the round still runs.
  mio.In([] { NetworkClientItem::Current().RequestCurrencyGet().Forget(); });
  // More than the ten seconds that were left, so the round runs out while the city is away.
  mio.Step(25);
  Town().Script().Clear();
  mio.In([] { MemoryNetwork::Current().Weather().IsCut = false; });
  WaitForRound(mio, GameState::Finished);
  EXPECT_SOON(mio, Shows<Halloween2023StageResultView>(mio));
  EXPECT_TRUE(mio.IsTextShown("30"));
  EXPECT_FALSE(mio.Find("TutorialTips(Clone)")) << "help pages would hide it";
}

TEST_F(RubbishGameTest, WhoeverLeavesDuringTheBannerNeverPlays) {
  Visitor& mio = Arrive({}, PumpkinLane);
  // The start has been asked for but Play has not begun, and half a second later FinishGame falls
  // into that gap. The ten seconds further down would reveal a Play that starts after all.
  mio.Until([&] { return Asked("/halloween2023/game/start") == 1; }, "the round");
  mio.Step(0.5);
  mio.In([&] { RoundOf(mio)->FinishGame(); });
  WaitForRound(mio, GameState::Finished);
  mio.Step(10);
  EXPECT_EQ(StateOf(mio), GameState::Finished);
  EXPECT_EQ(RoundOf(mio)->TimeManager()->RemainingTime.Value(), 0);
}

TEST_F(RubbishGameTest, AClosedStreetLeadsHomeHoweverItsNoticeIsClosed) {
  Visitor& mio = Arrive();
  // Scripted after the arrival and before GoTo, so that the refusal meets the start of this round.
  // The notice is left with the back key and not with its okButton, and must lead to MyRoom all
  // the same.
  Town().Script().Once("/halloween2023/game/start",
                       CityScript::Json(Halloween2023GameStartResponse{
                           .ResponseCode = Halloween2023GameStartResponseCode::NOT_IN_EVENT_TERM}));
  mio.GoTo(PumpkinLane);
  mio.WaitFor("okButton");
  mio.PressBack();
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "MyRoom");
}

TEST_F(RubbishGameTest, ScoreAndRoundOutliveATurnAndALostConnection) {
  Visitor& mio = Enter();
  Score(mio, 50);
  mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
  mio.Step(1);
  EXPECT_TRUE(Shows<Halloween2023StageView>(mio));
  // One score comes before the turn and one between the turn and the lost connection. A total of
  // 70 means that neither was dropped or counted twice.
  Score(mio, 20);
  Town().Relay().DropAll();
  mio.Step(8);
  // An assertion, because the next line dereferences the player, who is gone while the connection
  // is being made again.
  ASSERT_TRUE(mio.Player());
  EXPECT_TRUE(mio.Player()->Get<HalloweenPlayer>());
  EXPECT_EQ(StateOf(mio), GameState::Play);
  EXPECT_EQ(ScoreOf(mio), 70);
}

TEST_F(RubbishGameTest, ACleanerCountsUntilTheLastOneIsGivenAway) {
  Visitor& riku = Arrive({.Name = "リク"});
  Visitor& mio = Enter();
  const std::string first = Grant(mio, GhostCleaner), second = Grant(mio, GhostCleaner);
  Use(mio, GhostCleaner, first);
  EXPECT_EQ(CleanerOf(mio), GhostCleaner);
  Score(mio, 15);
  // With the cleaner 15 points count as 18. Once the default is back the same 15 add just 15,
  // which gives the 33 at the end.
  EXPECT_EQ(ScoreOf(mio), 18);
  EXPECT_EQ(RoundOf(mio)->ScoreManager()->CurrentPower.Value(), 40);

  const auto give = [&](const std::string& item) {
    mio.Await([&] {
      return NetworkClientInventory::Current().SendPresentAsync(
          riku.CharacterId, {.ItemId = item, .MasterItemId = GhostCleaner});
    });
  };
  // The piece that was put on leaves first, yet the cleaner stays because a second of its kind is
  // still owned. Only giving that one away brings the default back.
  give(first);
  EXPECT_EQ(CleanerOf(mio), GhostCleaner);
  give(second);
  EXPECT_EQ(CleanerOf(mio), RubbishGame::DefaultGadget);
  Score(mio, 15);
  EXPECT_EQ(ScoreOf(mio), 33);
}

TEST_F(RubbishGameTest, ACleanerChosenTooLateTakesNobodyAwayFromTheResult) {
  Visitor& mio = Enter();
  const std::string cleaner = Grant(mio, GhostCleaner);
  mio.In([&] { RoundOf(mio)->FinishGame(); });
  WaitForRound(mio, GameState::Finished);
  // The item is really owned, so only the finished round can be the reason that no useItem request
  // goes out.
  Use(mio, GhostCleaner, cleaner);
  mio.Step(1);
  EXPECT_EQ(Asked("/halloween2023/game/useItem"), 0u);
  EXPECT_TRUE(Shows<Halloween2023StageResultView>(mio));
}

TEST_F(RubbishGameTest, ACleanerThatWasTheirPriceIsPutDown) {
  constexpr std::int32_t Recycling = 2, ForPumpkin = 21, CleanEnergy = 7210;
  Visitor& mio = Enter();
  Use(mio, GhostCleaner, Grant(mio, GhostCleaner));
  std::vector<String> energy;
  // The trade takes the ids of single pieces, so eight are granted one by one.
  for (int i = 0; i < 8; ++i) energy.push_back(Grant(mio, CleanEnergy));
  Out.TakeAway({GhostCleaner});
  mio.Await([&] {
    return NetworkClientNpc::Current().RequestExchangeTrade(Recycling, ForPumpkin, energy);
  });
  EXPECT_SOON(mio, CleanerOf(mio) == RubbishGame::DefaultGadget);
  // The same score would be 18 with the cleaner on, so 15 shows that its bonus went with it.
  Score(mio, 15);
  EXPECT_EQ(ScoreOf(mio), 15);
}

TEST_F(RubbishGameTest, ALineThatIsBeingMendedAsTheRoundEndsLeavesThePlayerWithTheResult) {
  for (const bool comesBack : {false, true}) {
    Visitor& mio = Enter();
    // The line is cut with 15 seconds left if it comes back and with 25 if it does not. Either way
    // the round ends while it is cut.
    const std::int64_t left = comesBack ? 150'000'000 : 250'000'000;
    mio.Until([&] { return RoundOf(mio)->TimeManager()->RemainingTime.Value() < left; }, "the end");
    mio.In([] { MemoryNetwork::Current().Weather().IsCut = true; });
    WaitForRound(mio, GameState::Finished);
    mio.Step(4);
    // Four seconds after the end the line is either healed or left cut. The minute that follows is
    // time for the app to act on it.
    mio.In([&] { MemoryNetwork::Current().Weather().IsCut = !comesBack; });
    mio.Step(60);
    // The result must stay usable although there is no avatar any more.
    EXPECT_TRUE(mio.CanPress("retryButton")) << mio.ReadScreen();
    EXPECT_FALSE(mio.Player());
  }
}

TEST_F(RubbishGameTest, WhoeverChoosesAnEmoteAsTheRoundEndsCanLeaveItsResult) {
  Visitor& mio = Enter();
  // Opens the choice of emotes just before the end, so that anything it leaves on the screen would
  // get in the way of exitButton.
  mio.Tap("EmoteButton/button");
  mio.In([&] { RoundOf(mio)->FinishGame(); });
  WaitForRound(mio, GameState::Finished);
  mio.Step(3);
  EXPECT_TRUE(mio.CanPress("exitButton")) << mio.ReadScreen();
}

}  // namespace
}  // namespace Zorvan
