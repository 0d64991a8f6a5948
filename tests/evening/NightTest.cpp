/*
 * Spends nights out at places with games of their own, while the city dies in the middle of them.
 * One test solves a riddle by voice after a restart; the other takes two people from the plaza to
 * Pumpkin Lane and cuts their round short. The helpers press through talks and cards of unknown
 * length by polling for buttons. The end of each test checks that the app and the city's books
 * still agree, and the second also counts games and stamps.
 */
#include "app/avatar/character/CharacterBase.h"
#include "app/events/EventsTexts.h"
#include "app/events/roulette/InteractableRoulette.h"
#include "engine/core/SceneManager.h"
#include "tests/evening/Company.h"
#include "tests/evening/Evening.h"
#include "tour/AtHome.h"
#include "tour/HalloweenSteps.h"
#include "tour/MenuSteps.h"
#include "tour/NpcSteps.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

constexpr Vector3 AtticDoor{-10.6f, 0, 131};
constexpr std::int32_t RiverBank = 10205, Forum = 14001, PumpkinLane = 50101;
constexpr int Hina = 1, PlazaLantern = 7, Tomo = 13;

void TalkTo(Visitor& visitor, int npc) {
  TapNpc(visitor, npc);
  visitor.WaitFor("serifText");
  // Presses on until the speech is gone, so a talk may have any number of pages.
  visitor.Until(
      [&] {
        if (visitor.CanPress("nextButton")) visitor.Press("nextButton");
        return !visitor.Find("serifText");
      },
      "the end of the talk");
}

// On the card that Tomo has for whoever knows Hina.
void CollectAStamp(Visitor& visitor) {
  // Comes first, since Tomo offers the card to those who have met Hina.
  TalkTo(visitor, Hina);
  TapNpc(visitor, Tomo);
  visitor.Until(
      [&] {
        if (visitor.CanPress("nextButton")) visitor.Press("nextButton");
        return visitor.CanPress("closeButton");
      },
      "the card");
  visitor.Tap("closeButton");
  StandBefore(visitor, PlazaLantern);
  // The fountain beside it introduces itself.
  TapAll(visitor, {"rightArrow", "rightArrow", "closeButton"});
  TapNpc(visitor, PlazaLantern);
  visitor.Tap("StampCardReceiveView(Clone)/backButton");
  AwaitRest(visitor);
}

void SpinTheRoulette(Visitor& visitor) {
  auto& wheel = Nearest<InteractableRoulette>(visitor);
  const SceneObject& object = *wheel.Owner();
  // Stands 1.7 in front of the wheel, on the ground: for one at (10, 1, 5) facing along z that is
  // (10, 0, 6.7).
  UseFrom(visitor, wheel, (object.Position() + object.Forward() * 1.7f).WithY(0));
  // The text is copied into a string inside In, where this visitor's app is current.
  visitor.WaitForText(visitor.In([] { return std::string(Texts::TalkThemeText()); }));
  visitor.Tap("okButton");
}

void Wave(Visitor& visitor) {
  TapAll(visitor, {"EmoteButton/button", "positiveCameraToggle", "emote1/button"});
}

void Ask(Visitor& visitor, const std::string& reading) {
  TapAll(visitor, {"recordButton"});
  // Speaking waits for the button that ends the recording, which shows that it has begun; earlier
  // words might be lost.
  visitor.WaitFor("endRecordButton");
  visitor.Say(reading);
  // The longest question is said by then.
  visitor.Step(4);
  visitor.Tap("endRecordButton");
}

class NightTest : public Evening {};

TEST_F(NightTest, ARiddleIsSolvedAlthoughTheCityDiesOverTheQuestion) {
  Visitor& mio = ComeAsGuest("ミオ");
  mio.GoTo(RiverBank);
  Settle(mio, {MenuButton}, "the river");
  // Starts 4 to the side of the door at (-6.6, 0, 130.5) and walks in, stopping as soon as the
  // door asks its question.
  mio.StandAt(AtticDoor + Vector3{4, 0, -.5f}, 270);
  mio.WalkTo(mio.Player()->Owner(), AtticDoor, .3f, [&] { return mio.Find("okButton"); });
  mio.Tap("okButton");
  mio.WaitForArrival();
  TapAll(mio, {"tutorialSkipButton", "rightButton", "rightButton", "closeButton",
               "chatMenuButton"});
  // The chat is already open here, so the question goes to a city that was started after the
  // riddle began.
  RestartCity(5);
  Ask(mio, "あかちゃんが ねむって いる から です");
  mio.WaitForText("正解！");
  TapAll(mio, {"tutorialSkipButton", "confirmBtn"});
  mio.Tap("closeButton");
  mio.WaitForArrival();
  GoHomeByMenu(mio);
  ExpectBooksInOrder(mio);
}

TEST_F(NightTest, ANightOutEndsAtHomeThoughTheCityDiesOnPumpkinLane) {
  Visitor& mio = ComeAsGuest("ミオ");
  Visitor& riku = ComeAsGuest("リク");
  for (Visitor& one : People) LeaveHome(one);
  CollectAStamp(mio);
  SpinTheRoulette(riku);
  Wave(mio);

  for (Visitor& one : People) {
    one.GoTo(Forum);
    one.Tap("OkCancelDialog(Clone)/okButton");
    Settle(one, {MenuButton}, "the forum");
  }
  ExpectAllToMeet();
  // It gets dark.
  Pass(3600, 10);

  // Both set out before either round is awaited; in a single loop the second would leave only
  // after the first one's round had begun.
  for (Visitor& one : People) one.GoTo(PumpkinLane);
  for (Visitor& one : People) {
    one.Until(
        [&] {
          for (const char* button : {"rightButton", "closeButton"})
            if (one.CanPress(button)) one.Press(button);
          const auto round = RoundOf(one);
          // There may be no round yet while the place loads, so its state is read once there is
          // one.
          return round && round->CurrentState.Value() == RubbishGame::GameState::Play;
        },
        "the round", 60);
  }
  // Some work is done before the city dies, so the round is cut off while in play.
  EXPECT_TRUE(CleanNextRubbish(mio));
  RestartCity(15);
  PassUntil(
      [&] {
        // Both apps are answered in every pass, because either may ask something while the other
        // waits. Pressing goes on until the two are in their rooms, for up to 200 seconds.
        for (Visitor& one : People) {
          for (const char* button : {"okButton", "closeButton", "exitButton"})
            if (one.CanPress(button)) one.Press(button);
        }
        return mio.SceneName() == "MyRoom" && riku.SceneName() == "MyRoom";
      },
      "the way home", 200);
  for (Visitor& one : People) {
    SettleAtHome(one);
    // The interrupted game must be closed in the database, and each player must have just the one.
    EXPECT_EQ(Number("SELECT count(*) FROM halloween_games WHERE ended_at NOT NULL AND "
                     "character_id = ?",
                     one.CharacterId),
              1);
  }
  ExpectAllBooksInOrder();
  // The stamp was collected before the restart and must have outlived it.
  EXPECT_EQ(Number("SELECT count(*) FROM stamps WHERE character_id = ?", mio.CharacterId), 1);
}

}  // namespace
}  // namespace Zorvan
