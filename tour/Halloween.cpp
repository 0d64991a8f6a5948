#include "app/api/facade/NetworkClient.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/text/UserLanguage.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "engine/store/Database.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HalloweenSteps.h"
#include "tour/NpcSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// An evening on Pumpkin Lane: Mio finds the way there, cleans up beside Riku, and stays.
namespace {

using GameState = RubbishGame::GameState;

constexpr std::int32_t Plaza = 10101, PumpkinLane = 50101, CleanEnergy = 7210;
constexpr int Machine = 200;
constexpr Vector3 Gate{6.5f, 0, 27.5f};

void ForgetTheRoundsTips(Visitor& visitor) {
  constexpr int bit = static_cast<int>(Constants::TutorialType::Halloween2023Event);
  visitor.Await(
      [] { return TutorialTipsManager::Current().SetTutorialFlag(INT32_MAX & ~(1 << bit)); });
}

// Says yes to the download.
void GoThroughTheGate(Visitor& visitor) {
  const auto isLoading = [] { return MainSystem::Instance()->SceneTransition->LoadingWindowActive(); };
  visitor.WalkTo(visitor.Player()->Owner(), Gate, 0.3f,
                 [&] { return isLoading() || visitor.CanPress("okButton"); });
  visitor.Until([&] { return isLoading() || visitor.CanPress("okButton"); }, "the way to begin");
  if (!isLoading()) visitor.Press("okButton");
  visitor.WaitForArrival();
}

void ReadTheTips(Tour& tour, Visitor& visitor) {
  visitor.WaitFor("rightButton");
  tour.Show("first-tip");
  for (const char* page : {"second-tip", "last-tip"}) {
    visitor.Tap("rightButton");
    tour.Show(page);
  }
  visitor.Tap("closeButton");
}

void PlayTo(Visitor& visitor, std::int32_t power) {
  while (RoundOf(visitor)->ScoreManager()->CurrentPower.Value() < power && CleanNextRubbish(visitor)) {
  }
}

void TakeTheReward(Tour& tour, Visitor& visitor) {
  visitor.WaitFor("Halloween2023RewardMaterialDialog(Clone)/closeButton");
  tour.Show("the-reward");
  visitor.Tap("Halloween2023RewardMaterialDialog(Clone)/closeButton");
}

}  // namespace

void HalloweenNight(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza, Mio, 19);
  mio.StandAt(Gate - Vector3{1.2f, 0, 6}, 4);
  tour.Show("a-gate-with-pumpkins");
  ForgetTheRoundsTips(mio);
  GoThroughTheGate(mio);
  ReadTheTips(tour, mio);
  mio.Step(1);
  tour.Show("ready");
  WaitForRound(mio, GameState::Play);
  Visitor& riku = tour.Out().Arrive(PumpkinLane, Riku);
  PlayTo(mio, 100);
  tour.Show("a-full-gauge");
  PurifyNextZombie(mio);
  tour.Show("it-wakes-up");
  tour.Show("riku", riku);
  while (CleanNextRubbish(mio)) {
  }
  WaitForRound(mio, GameState::Finished);
  mio.Step(0.5);
  tour.Show("the-result");
  TakeTheReward(tour, mio);
  mio.Step(1);
  tour.Show("all-points");
  mio.Tap("retryButton");
  mio.WaitForArrival();
  WaitForRound(mio, GameState::Play);
  tour.Show("another-round");
}

}  // namespace Zorvan
