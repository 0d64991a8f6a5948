#include "app/events/roulette/InteractableRoulette.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/SceneManager.h"
#include "engine/video/VideoPlayer.h"
#include "tests/evening/Company.h"
#include "tests/evening/Evening.h"
#include "tour/AtHome.h"
#include "tour/HalloweenSteps.h"
#include "tour/NpcSteps.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Forum = 14001, PumpkinLane = 50101;
constexpr int Hina = 1;

void TalkTo(Visitor& visitor, int npc) {
  TapNpc(visitor, npc);
  visitor.WaitFor("serifText");
  visitor.Until(
      [&] {
        if (visitor.CanPress("nextButton")) visitor.Press("nextButton");
        return !visitor.Find("serifText");
      },
      "the end of the talk");
}

void SpinTheRoulette(Visitor& visitor) {
  auto& wheel = Nearest<InteractableRoulette>(visitor);
  const SceneObject& object = *wheel.Owner();
  UseFrom(visitor, wheel, (object.Position() + object.Forward() * 1.7f).WithY(0));
  visitor.WaitForText(visitor.In([] { return std::string(Texts::TalkThemeText()); }));
  visitor.Tap("okButton");
}

class NightTest : public Evening {};

TEST_F(NightTest, ANightOutEndsAtHomeThoughTheCityDiesOnPumpkinLane) {
  Visitor& mio = ComeAsGuest("ミオ");
  Visitor& riku = ComeAsGuest("リク");
  for (Visitor& one : People) LeaveHome(one);
  TalkTo(mio, Hina);
  SpinTheRoulette(riku);

  for (Visitor& one : People) {
    one.GoTo(Forum);
    Settle(one, {"GlobalSideMenuControls/button"}, "the forum");
  }
  ExpectAllToMeet();
  // It gets dark.
  Pass(3600, 10);

  for (Visitor& one : People) one.GoTo(PumpkinLane);
  for (Visitor& one : People) {
    one.Until(
        [&] {
          for (const char* button : {"rightButton", "closeButton"})
            if (one.CanPress(button)) one.Press(button);
          const auto round = RoundOf(one);
          return round && round->CurrentState.Value() == RubbishGame::GameState::Play;
        },
        "the round", 60);
  }
  EXPECT_TRUE(CleanNextRubbish(mio));
  RestartCity(15);
  PassUntil(
      [&] {
        for (Visitor& one : People) {
          for (const char* button : {"okButton", "closeButton", "exitButton"})
            if (one.CanPress(button)) one.Press(button);
        }
        return mio.SceneName() == "City" && riku.SceneName() == "City";
      },
      "the way out", 200);
  for (Visitor& one : People) GoHomeByMenu(one);
  ExpectAllBooksInOrder();
}

}  // namespace
}  // namespace Zorvan
