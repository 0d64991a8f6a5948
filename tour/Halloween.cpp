#include "app/core/MainSystem.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// An evening on Pumpkin Lane: Mio finds the way there, and cleans up beside Riku.
namespace {

using GameState = RubbishGame::GameState;

constexpr std::int32_t Plaza = 10101, PumpkinLane = 50101;
constexpr Vector3 Gate{6.5f, 0, 27.5f};

Ref<RubbishGame> Game(Visitor& visitor) {
  return visitor.In([] { return RubbishGame::Instance(); });
}

void WaitFor(Visitor& visitor, GameState state) {
  visitor.Until([&] { return Game(visitor) && Game(visitor)->CurrentState.Value() == state; },
                "the round", 90);
}

}  // namespace

void HalloweenNight(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza, Mio, 19);
  mio.StandAt(Gate - Vector3{1, 0, 7}, 8);
  tour.Show("a-gate-with-pumpkins");
  mio.GoTo(PumpkinLane);
  tour.Show("the-lane");
  WaitFor(mio, GameState::Play);
  tour.Show("the-round-begins");
  mio.Step(20);
  tour.Show("after-a-while");
  WaitFor(mio, GameState::Finished);
  tour.Show("the-result");
}

}  // namespace Zorvan
