/*
 * Plays a whole evening of the Halloween round as one script: through the gate, cleaning until
 * time is up, reward and share sheet, then a second round with another cleaner that is given up
 * early. HalloweenNight sets the order, and the helpers above it each drive one stretch of the
 * screens, with a named picture after the steps worth seeing. Every stretch starts from the screen
 * the one before it left open, so their order matters. The walking and cleaning itself is done by
 * the steps shared with the tests.
 */
#include <cmath>

#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/rewards/ExchangeItemDialog.h"
#include "app/text/UserLanguage.h"
#include "app/ui/lists/LoopList.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/math/Math.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HalloweenSteps.h"
#include "tour/ItemBoxSteps.h"
#include "tour/NpcSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// An evening on Pumpkin Lane: Mio finds the way there, cleans up beside Riku, and stays.
namespace {

using GameState = RubbishGame::GameState;

constexpr std::int32_t PumpkinLane = 50101, CleanEnergy = 7210;
constexpr int Machine = 200;
constexpr Vector3 Gate{6.5f, 0, 30};

// Says yes to the download.
void GoThroughTheGate(Visitor& visitor) {
  const auto isLoading = [] {
    return MainSystem::Instance()->SceneTransition->LoadingWindowActive();
  };
  // Either a question with okButton or the loading window at once can come up, and both end the
  // walk. The same test is waited for below, because the walk also ends on reaching the gate,
  // before either has appeared.
  visitor.WalkTo(visitor.Player()->Owner(), Gate, 0.3f,
                 [&] { return isLoading() || visitor.CanPress("okButton"); });
  visitor.Until([&] { return isLoading() || visitor.CanPress("okButton"); }, "the way to begin");
  // Once loading has begun there is no question left to answer, so the press is skipped.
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

// The power is tested before each piece, so nothing is cleaned when it is there already. A round
// that ends early also ends the loop, and then the power may still be below the one asked for.
void PlayTo(Visitor& visitor, std::int32_t power) {
  const Ref<ScoreManager> score = RoundOf(visitor)->ScoreManager();
  while (score->CurrentPower.Value() < power && CleanNextRubbish(visitor)) {
  }
}

// Whether the camera has room behind the visitor and sees what is beside them.
bool HasViewOf(Visitor& visitor, Vector3 place) {
  constexpr float Room = 3.5f, Slack = 0.8f;
  // Camera and physics have to answer for this visitor's app, not for the one of somebody else on
  // the tour.
  const App::Scope scope(visitor.GetApp());
  const Vector3 eye = Camera::Main()->Owner()->Position();
  const Vector3 way = place + Vector3::Up() * 0.8f - eye;
  // The cast stops 0.8 short of the target, or what stands there would count as hiding itself:
  // from 5 away it runs 4.2.
  return Vector3::Distance(eye, visitor.Position()) > Room &&
         !Physics::SphereCast({eye, way.Normalized()}, 0.3f, way.Length() - Slack, Layers::AllMask,
                              QueryTriggers::Ignore);
}

// On a side from which no tree or house hides it.
void StandBeside(Visitor& visitor, Vector3 place) {
  // Heading 0 looks along Z, hence X before Z in atan2: a way of {1, 0, 1} gives 45 degrees.
  const Vector3 way = place - visitor.Position();
  const float heading = std::atan2(way.X, way.Z) * Math::ToDegrees;
  // Tries eight sides, first the one the visitor comes from. When none has a view, the visitor
  // stays on the last one.
  for (int turn = 0; turn < 360; turn += 45) {
    const Quaternion facing = Quaternion::FromEuler({0, heading + turn, 0});
    // Stands 1.6 before the place and looks 22 degrees past it, so that the visitor's own back
    // doesn't cover it. For a facing of 0 that is 1.6 less in Z and a heading of -22.
    visitor.StandAt(place - facing.Rotate(Vector3::Forward()) * 1.6f, heading + turn - 22);
    // The camera has to follow to the new spot before its view can be judged.
    visitor.Frames(2);
    if (HasViewOf(visitor, place)) return;
  }
}

void TakeTheReward(Tour& tour, Visitor& visitor, const std::string& picture) {
  // The dialog is part of the path because other dialogs here have a closeButton too.
  constexpr const char* close = "Halloween2023RewardMaterialDialog(Clone)/closeButton";
  visitor.WaitFor(close);
  tour.Show(picture);
  visitor.Tap(close);
}

// The next touch brings the reward for it.
void ShareTheTitle(Tour& tour, Visitor& visitor) {
  visitor.Tap("rankListButton");
  tour.Show("the-titles");
  visitor.Tap("Halloween2023EventRankListDialog(Clone)/closeButton");
  visitor.Tap("snsButton");
  visitor.Until([] { return !Platform::Current().Device().Sharing->Shared.empty(); },
                "the share sheet");
  visitor.Step(1.2);  // Whoever takes the picture needs a moment.
  visitor.Tap("exitButton");
  TakeTheReward(tour, visitor, "shared");
}

// Some evenings later there is enough for a better cleaner.
void GetACleaner(Tour& tour, Visitor& visitor) {
  // Comes before the talk with the machine, as HandOver also has the app fetch its inventory
  // again.
  HandOver(tour.Servers(), visitor, CleanEnergy, 8);
  TapNpc(visitor, Machine);
  visitor.WaitFor("exchangeList");
  tour.Show("the-recycling-machine");
  visitor.Tap(visitor.Find<LoopList<ExchangeScrollItem>>("exchangeList")->ItemOf(0)->Owner());
  visitor.Tap("createButton");
  visitor.Tap("GenerateItemOkDialog(Clone)/okButton");
  visitor.Tap("closeBtn");
}

void ChooseTheCleaner(Tour& tour, Visitor& visitor) {
  visitor.Tap("itemSelectButton");
  visitor.WaitFor("selectButton");
  tour.Show("which-cleaner");
  visitor.Tap("selectButton");
  visitor.Tap("yesButton");
  tour.Show("a-pumpkin-on-the-back");
}

}  // namespace

void HalloweenNight(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza, Mio, 19);
  mio.StandAt(Gate - Vector3{1.2f, 0, 6}, 4);
  tour.Show("a-gate-with-pumpkins");
  // Has to happen before the gate: ReadTheTips waits for pages that come up only for a newcomer.
  ForgetTipsOfTheRound(mio);
  GoThroughTheGate(mio);
  ReadTheTips(tour, mio);
  tour.Show("ready");
  WaitForRound(mio, GameState::Play);
  Visitor& riku = tour.Out().Arrive(PumpkinLane, Riku);
  CleanNextRubbish(mio);
  tour.Show("a-piece-less");
  PlayTo(mio, 100);
  tour.Show("a-full-gauge");
  // Waking a zombie uses up power, so the gauge is filled first. The place is kept for
  // StandBeside, which moves the visitor away from where the button was pressed.
  const Vector3 zombie = PurifyNextZombie(mio);
  StandBeside(mio, zombie);
  tour.Show("it-wakes-up");
  tour.Show("riku", riku);
  // Runs until CleanNextRubbish says false, which means that the round has left Play.
  while (CleanNextRubbish(mio)) {
  }
  WaitForRound(mio, GameState::Finished);
  tour.Show("the-result");
  TakeTheReward(tour, mio, "the-reward");
  ShareTheTitle(tour, mio);
  mio.Tap("retryButton");
  mio.WaitForArrival();
  WaitForRound(mio, GameState::Play);
  tour.Show("another-round");
  GetACleaner(tour, mio);
  ChooseTheCleaner(tour, mio);
  mio.In([] { UserLanguage().Set(SystemLanguage::English); });
  Turn(mio);
  CleanNextRubbish(mio);
  tour.Show("turned-and-in-english");
  // Giving up leads to Finished as well, so a reward is waited for here too. This time it is taken
  // before the result is shown.
  mio.Tap("exitButton");
  mio.Tap("okButton");
  WaitForRound(mio, GameState::Finished);
  TakeTheReward(tour, mio, "a-small-reward");
  tour.Show("the-second-result");
  mio.Tap("exitButton");
  mio.WaitForArrival();
}

}  // namespace Zorvan
