/*
 * Drives a player through rounds of the Halloween rubbish game and writes what happens to stderr
 * and to pictures under /tmp/hrp; nothing here asserts a result itself, so the output has to be
 * read. Play switches between cleaning and purifying by the power gauge, while Newcomer makes its
 * own choices from what the camera faces. The Flow tests walk through the screens around a round
 * instead and log the state after their steps. The round is looked up again through RoundOf, since
 * it and its managers can be gone once play ends.
 */
#include <iostream>

#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "city/relay/Relay.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "tests/support/PlaceTest.h"
#include "tour/HalloweenSteps.h"

namespace Zorvan {
namespace {

// A newcomer: sees what lies ahead within 20 m, keeps away from zombies without a full gauge.
struct Newcomer {
  Visitor& Me;
  double Reaction = 0.35;
  Ref<RubbishGame> Round() { return RoundOf(Me); }
  bool Plays() { return Round()->CurrentState.Value() == RubbishGame::GameState::Play; }
  float ZombieNear(Vector3 place) {
    // With no living zombie the answer stays 99, which fails each of the distance tests below (3,
    // 1.5 and 2 m).
    float best = 99;
    for (auto* z : Me.GetApp().Scenes().FindAll<ZombieController>())
      if (!z->IsDead.Value()) best = std::min(best, Vector3::Distance(z->Owner()->Position(), place));
    return best;
  }
  // One decision from start to end: choose a goal, react, walk, react, press. The gauge is read
  // once at the start, so a change on the way does not alter what this turn is after.
  void Turn() {
    const bool isFull = Round()->ScoreManager()->CurrentPower.Value() >= 100;
    SceneObject* goal = nullptr;
    float best = 1e9f;
    const auto consider = [&](SceneObject* one) {
      const Vector3 way = one->Position() - Me.Position();
      const float away = way.Length();
      // Heights are flattened so that a tilted camera or a raised item does not count as being off
      // to the side.
      const bool isAhead = Vector3::Angle(Camera::Main()->Owner()->Forward().WithY(0), way.WithY(0)) < 60;
      // The cheapest goal wins, not the nearest: 5 m ahead costs 5, 4 m behind costs 4 + 8 = 12,
      // and 2 m ahead with a zombie beside it costs 22 unless the gauge is full. The extras only
      // rank, so a guarded item is still taken when there is no better one.
      const float cost = away + (isAhead ? 0 : 8) + (!isFull && ZombieNear(one->Position()) < 3 ? 20 : 0);
      if (cost < best) best = cost, goal = one;
    };
    Me.In([&] {
      if (isFull) for (auto* z : Me.GetApp().Scenes().FindAll<ZombieController>()) { if (Vector3::Distance(z->Owner()->Position(), Me.Position()) < 14) consider(z->Owner()); }
      // Also reached with a full gauge when no zombie is within 14 m, so the walk then goes
      // towards rubbish.
      if (!goal) for (auto* i : Me.GetApp().Scenes().FindAll<HalloweenItem>()) consider(i->Owner());
    });
    // Time has to pass even without a goal, as Newcomers repeats turns until the round ends and
    // would otherwise stand still in time.
    Me.Step(Reaction);
    if (!goal) return;
    const Ref<SceneObject> ref = goal;
    const bool toZombie = ref->Get<ZombieController>();
    try {
      // The walk is cut short when the goal vanishes, the round ends or a zombie to purify is
      // within 1.7 m. Without a full gauge it also stops if a zombie is within 1.5 m of the player
      // and one is within 2 m of the goal; a zombie near the player alone does not stop it.
      if (ref && Plays()) Me.AppDriver::WalkTo(Me.Player()->Owner(), ref->Position(), 1.2f, [&] { return !ref || !Plays() || (toZombie && Vector3::Distance(ref->Position(), Me.Position()) < 1.7f) || (!isFull && ZombieNear(Me.Position()) < 1.5f && ZombieNear(ref->Position()) < 2); });
    } catch (const DriveError&) {}
    // A walk that failed still gets this far: the button is tried from wherever the player stands,
    // provided the round is on.
    if (!Plays()) return;
    Me.Step(Reaction);
    if (Plays() && Me.CanPress("cleanerButton/button")) { Me.Press("cleanerButton/button"); Me.Step(1.75); }
  }
};

class ReviewProbe : public PlaceTest {
 protected:
  ReviewProbe() {}
  // Plays until the round leaves Play or 75 s of game time are over. The round number only goes
  // into the picture names, so callers need different ones to keep their pictures apart.
  void Play(Visitor& mio, int round) {
    WaitForRound(mio, RubbishGame::GameState::Play);
    const double begin = mio.GetApp().Time().GameTime();
    const auto now = [&] { return mio.GetApp().Time().GameTime() - begin; };
    auto* player = mio.Player()->Get<LiveCharacter>()->MiniGamePlayer.Get();
    int hits = 0, pieces = 0, woken = 0, shot = 0;
    player->ActiveSkillId.SubscribeChanges(player, [&](int id) {
      if (id != int(ESkillName::TakeDamage)) return;
      ++hits;
      std::cerr << "  hit at " << now() << "\n";
    });
    // Far enough back that the first pass takes a picture at once: now() > -9 + 3 holds at 0.
    double last = -9;
    while (RoundOf(mio)->CurrentState.Value() == RubbishGame::GameState::Play && now() < 75) {
      // Held across the action, which can outlast the round; the tests for null further down cover
      // a manager that has gone meanwhile.
      const Ref<ScoreManager> score = RoundOf(mio)->ScoreManager();
      const int power = score->CurrentPower.Value();
      try {
        // A full gauge goes to a zombie, and only a drop in power counts as woken, so an attempt
        // that missed adds nothing.
        if (power >= 100) { PurifyNextZombie(mio); woken += !!score && score->CurrentPower.Value() < power; } else pieces += CleanNextRubbish(mio);
      } catch (const DriveError& e) { std::cerr << e.what() << "\n"; mio.Step(.5); }
      std::cerr << now() << " s: pieces " << pieces << " woken " << woken << " hits " << hits << " score " << (score ? score->CurrentScore.Value() : -1) << "\n";
      // At most one picture in 3 s. Counting from 10 keeps the names in order when sorted, up to
      // 99.
      if (now() > last + 3) last = now(), mio.SavePicture("/tmp/hrp/" + std::to_string(round) + "-" + std::to_string(10 + shot++) + ".png");
    }
    std::cerr << "state " << int(RoundOf(mio)->CurrentState.Value()) << " asked end " << Asked("/halloween2023/game/end") << " info " << Asked("/halloween2023/getUserInfo") << " left " << RoundOf(mio)->TimeManager()->RemainingTime.Value() << "\n";
    mio.SavePicture("/tmp/hrp/" + std::to_string(round) + "-end.png");
  }
};

// Even rounds are played at 19 o'clock, odd ones at 12. Adding 10 keeps the pictures apart from
// those of Rounds, which uses 0 to 3.
TEST_F(ReviewProbe, Noon) {
  for (int round = 0; round < 6; ++round) {
    Visitor& mio = Arrive({}, 50101);
    Out.SetHour(round % 2 ? 12 : 19);
    Play(mio, 10 + round);
    std::cerr << "failures " << mio.Failures.size() << "\n";
    for (auto& f : mio.Failures) std::cerr << "  " << f << "\n";
    mio.GoTo(TestPlace);
  }
}

struct Flow : ReviewProbe {
  // Works in a round or out of one: a state or time that is absent is logged as -1. The running
  // number from 100 keeps the pictures in the order of the calls.
  void Say(Visitor& mio, const std::string& what) {
    const auto round = RoundOf(mio);
    std::cerr << what << ": scene " << mio.SceneName() << ", state " << (round ? int(round->CurrentState.Value()) : -1)
              << ", left " << (round && round->TimeManager() ? round->TimeManager()->RemainingTime.Value() / 10000000 : -1)
              << ", dialog " << mio.In([] { return MainSystem::Instance()->Dialog->IsOpenDialog(); }) << "\n";
    mio.SavePicture("/tmp/hrp/flow-" + std::to_string(100 + shot++) + "-" + what.substr(0, 24) + ".png");
  }
  int shot = 0;
};

TEST_F(Flow, Back) {
  Out.SetHour(19);
  Visitor& mio = Arrive({});
  // Done before entering, so that the round opens with its tips and the first press of back has
  // something to close.
  ForgetTipsOfTheRound(mio);
  mio.GoTo(50101);
  mio.Step(2);
  Say(mio, "tips");
  mio.PressBack(); mio.Step(1);
  Say(mio, "back in the tips");
  mio.PressBack(); mio.Step(.5);
  Say(mio, "back in the banner");
  mio.PressBack(); mio.Step(3);
  Say(mio, "back again");
  mio.PressBack(); mio.Step(3);
  Say(mio, "back again 2");
  mio.PressBack(); mio.Step(3);
  Say(mio, "back again 3");
}

TEST_F(Flow, Minimised) {
  Out.SetHour(19);
  Visitor& mio = Arrive({}, 50101);
  WaitForRound(mio, RubbishGame::GameState::Play);
  CleanNextRubbish(mio);
  Say(mio, "before");
  mio.In([&] { mio.GetApp().SetPaused(true); });
  // The app stays paused for these 90 s and is then looked at twice, right after the return and 6
  // s later.
  mio.Step(90);
  mio.In([&] { mio.GetApp().SetPaused(false); });
  mio.Step(.3);
  Say(mio, "back from the background");
  mio.Step(6);
  Say(mio, "later");
  mio.Tap("Halloween2023RewardMaterialDialog(Clone)/closeButton");
  mio.Tap("retryButton");
  mio.WaitForArrival();
  WaitForRound(mio, RubbishGame::GameState::Play);
  mio.Step(1);
  // Cuts the connections in the middle of a round; the steps after it show how things stand at
  // once, 8 s later and after another cleaning.
  Town().Relay().DropAll();
  mio.Step(1);
  Say(mio, "lost");
  mio.Step(8);
  Say(mio, "lost 8 s");
  CleanNextRubbish(mio);
  Say(mio, "cleaned");
  WaitForRound(mio, RubbishGame::GameState::Finished);
  mio.Step(4);
  // The same loss once more, now with the round finished.
  Town().Relay().DropAll();
  mio.Step(8);
  Say(mio, "lost on the result");
  mio.PressBack(); mio.Step(2);
  Say(mio, "back on the result");
  mio.PressBack(); mio.Step(5);
  Say(mio, "back on the result 2");
}

TEST_F(Flow, Closed) {
  // Set before anyone arrives, so the place is already closed when the player gets there.
  Out.SetHour(3);
  Visitor& mio = Arrive({});
  mio.GoTo(50101);
  mio.Step(3);
  Say(mio, "closed");
  mio.PressBack(); mio.Step(5);
  Say(mio, "closed, back");
}

TEST_F(Flow, Keys) {
  Out.SetHour(19);
  Visitor& mio = Arrive({}, 50101);
  WaitForRound(mio, RubbishGame::GameState::Play);
  mio.Step(4);
  mio.Tap("itemSelectButton"); mio.Step(1);
  Say(mio, "no cleaner");
  mio.PressBack(); mio.Step(1);
  mio.Tap("rankListButton"); mio.Step(1);
  Say(mio, "titles");
  mio.PressBack(); mio.Step(1);
  // Time has to pass between down and up, or no frame would see the key held.
  const auto key = [&](Key k, double s) { mio.In([&] { Input::Current().FeedKey(k, true); }); mio.Step(s); mio.In([&] { Input::Current().FeedKey(k, false); }); mio.Step(.1); };
  const auto items = [&] { return mio.GetApp().Scenes().FindAll<HalloweenItem>(); };
  HalloweenItem* near = nullptr; float best = 1e9;
  // Picks the item closest to one fixed spot, whatever order the search returns them in.
  for (auto* i : items()) if (const float d = Vector3::Distance(i->Owner()->Position(), {-3.7f, 0, -22}); d < best) best = d, near = i;
  mio.StandAt(near->Owner()->Position() + Vector3{-.6f, 0, 0}, 0);
  mio.Step(.5);
  Say(mio, "at the machine");
  key(Key::E, .1); mio.Step(.5);
  Say(mio, "key E");
  mio.Step(2);
  Say(mio, "key E 2");
}

TEST_F(ReviewProbe, Newcomers) {
  Out.SetHour(19);
  for (int round = 0; round < 6; ++round) {
    Visitor& mio = Arrive({}, 50101);
    WaitForRound(mio, RubbishGame::GameState::Play);
    mio.Step(1.5);
    // This player decides through Turn, not through the steps that Play uses.
    Newcomer one{mio};
    const double begin = mio.GetApp().Time().GameTime();
    std::string hits, gains, wakes; int score = 0, power = 0;
    auto* player = mio.Player()->Get<LiveCharacter>()->MiniGamePlayer.Get();
    player->ActiveSkillId.SubscribeChanges(player, [&](int id) { if (id == 2) hits += " " + std::to_string(int(mio.GetApp().Time().GameTime() - begin)); });
    int shot = 10; double last = -9;
    while (one.Plays()) {
      one.Turn();
      // The turn may have outlived the round, and then there are no scores left to compare.
      const auto scores = RoundOf(mio)->ScoreManager();
      if (!scores) break;
      const int t = int(mio.GetApp().Time().GameTime() - begin);
      // Logged as second:gain, so a score that goes from 100 to 130 by 12.4 s adds 12:30.
      if (scores->CurrentScore.Value() > score) gains += " " + std::to_string(t) + ":" + std::to_string(scores->CurrentScore.Value() - score);
      // A fall in power is the sign that the gauge was spent.
      if (scores->CurrentPower.Value() < power) wakes += " " + std::to_string(t);
      score = scores->CurrentScore.Value(); power = scores->CurrentPower.Value();
      // Whole seconds are compared, so after a picture at 0 the next can come at 7.
      if (t > last + 6) last = t, mio.SavePicture("/tmp/hrp/new-" + std::to_string(round) + "-" + std::to_string(shot++) + ".png");
    }
    std::cerr << "round " << round << " score " << score << " gains" << gains << " | wakes" << wakes << " | hits" << hits << "\n";
    for (auto& f : mio.Failures) std::cerr << "  " << f << "\n";
    mio.GoTo(TestPlace);
  }
}

TEST_F(ReviewProbe, Start) {
  Visitor& mio = Arrive({}, 50101);
  WaitForRound(mio, RubbishGame::GameState::Play);
  std::cerr << "at " << mio.Position().X << " " << mio.Position().Z << "\n";
  // Watches for 6 s without touching anything, to see how many items and zombies there are and how
  // close the nearest item is.
  for (int i = 0; i < 12; ++i) {
    float near = 99;
    const auto items = mio.GetApp().Scenes().FindAll<HalloweenItem>();
    for (auto* item : items) near = std::min(near, Vector3::Distance(item->Owner()->Position(), mio.Position()));
    std::cerr << i * .5 << " s: " << items.size() << " pieces, nearest " << near << ", zombies " << mio.GetApp().Scenes().FindAll<ZombieController>().size() << "\n";
    if (i % 2 == 0) mio.SavePicture("/tmp/hrp/start-" + std::to_string(10 + i) + ".png");
    mio.Step(.5);
  }
  const double begin = mio.GetApp().Time().GameTime();
  // Timed from here, so the 6 s of standing still do not count.
  CleanNextRubbish(mio);
  std::cerr << mio.GetApp().Time().GameTime() - begin << " s for the first\n";
}

// Unlike Noon it leaves the hour alone.
TEST_F(ReviewProbe, Rounds) {
  for (int round = 0; round < 4; ++round) {
    Visitor& mio = Arrive({}, 50101);
    Play(mio, round);
    mio.GoTo(TestPlace);
  }
}

}  // namespace
}  // namespace Zorvan
