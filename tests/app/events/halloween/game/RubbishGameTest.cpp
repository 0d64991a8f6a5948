#include "app/api/ops/halloween2023/Halloween2023Api.h"
#include "app/core/MainSystem.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/screens/Halloween2023StageResultView.h"
#include "app/ui/views/ViewManager.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {

namespace {

using GameState = RubbishGame::GameState;

constexpr std::int32_t PumpkinLane = 50101;

// The street itself, on the first evening of April.
class RubbishGameTest : public PlaceTest {
 protected:
  RubbishGameTest() { Out.SetHour(19); }

  Ref<RubbishGame> Game(Visitor& visitor) {
    return visitor.In([] { return RubbishGame::Instance(); });
  }
  void WaitFor(Visitor& visitor, GameState state, double seconds = 90) {
    visitor.Until([&] { return Game(visitor)->CurrentState.Value() == state; }, "the round",
                  seconds);
  }
  static bool ShowsResult(Visitor& visitor) {
    return visitor.In([] {
      const ViewManager& views = *MainSystem::Instance()->ViewManager;
      return views.GetMainView<Halloween2023StageResultView>() != nullptr;
    });
  }
  Visitor& Enter(const VisitorProfile& profile = {}) {
    Visitor& visitor = Arrive(profile, PumpkinLane);
    WaitFor(visitor, GameState::Play);
    return visitor;
  }
};

TEST_F(RubbishGameTest, ARoundLastsAMinuteAndThenShowsWhatItCameTo) {
  Visitor& mio = Enter();
  EXPECT_EQ(Asked("/halloween2023/game/start"), 1u);
  mio.In([&] { Game(mio)->ScoreManager()->AddScore(30, 20); });
  mio.Step(50);
  EXPECT_EQ(Game(mio)->CurrentState.Value(), GameState::Play);
  WaitFor(mio, GameState::Finished, 30);
  EXPECT_EQ(Asked("/halloween2023/game/end"), 1u);
  mio.Step(3);
  EXPECT_TRUE(ShowsResult(mio));
}

}  // namespace
}  // namespace Zorvan
