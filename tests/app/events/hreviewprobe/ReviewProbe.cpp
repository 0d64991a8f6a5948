#include <iostream>

#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "city/relay/Relay.h"
#include "engine/input/Input.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "tests/support/PlaceTest.h"
#include "tour/HalloweenSteps.h"

namespace Zorvan {
namespace {

class ReviewProbe : public PlaceTest {
 protected:
  ReviewProbe() {}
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
    double last = -9;
    while (RoundOf(mio)->CurrentState.Value() == RubbishGame::GameState::Play && now() < 75) {
      const Ref<ScoreManager> score = RoundOf(mio)->ScoreManager();
      const int power = score->CurrentPower.Value();
      try {
        if (power >= 100) { PurifyNextZombie(mio); woken += !!score && score->CurrentPower.Value() < power; } else pieces += CleanNextRubbish(mio);
      } catch (const DriveError& e) { std::cerr << e.what() << "\n"; mio.Step(.5); }
      std::cerr << now() << " s: pieces " << pieces << " woken " << woken << " hits " << hits << " score " << (score ? score->CurrentScore.Value() : -1) << "\n";
      if (now() > last + 3) last = now(), mio.SavePicture("/tmp/hrp/" + std::to_string(round) + "-" + std::to_string(10 + shot++) + ".png");
    }
    std::cerr << "state " << int(RoundOf(mio)->CurrentState.Value()) << " asked end " << Asked("/halloween2023/game/end") << " info " << Asked("/halloween2023/getUserInfo") << " left " << RoundOf(mio)->TimeManager()->RemainingTime.Value() << "\n";
    mio.SavePicture("/tmp/hrp/" + std::to_string(round) + "-end.png");
  }
};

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
  Town().Relay().DropAll();
  mio.Step(1);
  Say(mio, "lost");
  mio.Step(8);
  Say(mio, "lost 8 s");
  CleanNextRubbish(mio);
  Say(mio, "cleaned");
  WaitForRound(mio, RubbishGame::GameState::Finished);
  mio.Step(4);
  Town().Relay().DropAll();
  mio.Step(8);
  Say(mio, "lost on the result");
  mio.PressBack(); mio.Step(2);
  Say(mio, "back on the result");
  mio.PressBack(); mio.Step(5);
  Say(mio, "back on the result 2");
}

TEST_F(Flow, Closed) {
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
  const auto key = [&](Key k, double s) { mio.In([&] { Input::Current().FeedKey(k, true); }); mio.Step(s); mio.In([&] { Input::Current().FeedKey(k, false); }); mio.Step(.1); };
  const auto items = [&] { return mio.GetApp().Scenes().FindAll<HalloweenItem>(); };
  HalloweenItem* near = nullptr; float best = 1e9;
  for (auto* i : items()) if (const float d = Vector3::Distance(i->Owner()->Position(), {-3.7f, 0, -22}); d < best) best = d, near = i;
  mio.StandAt(near->Owner()->Position() + Vector3{-.6f, 0, 0}, 0);
  mio.Step(.5);
  Say(mio, "at the machine");
  key(Key::E, .1); mio.Step(.5);
  Say(mio, "key E");
  mio.Step(2);
  Say(mio, "key E 2");
}

TEST_F(ReviewProbe, Start) {
  Visitor& mio = Arrive({}, 50101);
  WaitForRound(mio, RubbishGame::GameState::Play);
  std::cerr << "at " << mio.Position().X << " " << mio.Position().Z << "\n";
  for (int i = 0; i < 12; ++i) {
    float near = 99;
    const auto items = mio.GetApp().Scenes().FindAll<HalloweenItem>();
    for (auto* item : items) near = std::min(near, Vector3::Distance(item->Owner()->Position(), mio.Position()));
    std::cerr << i * .5 << " s: " << items.size() << " pieces, nearest " << near << ", zombies " << mio.GetApp().Scenes().FindAll<ZombieController>().size() << "\n";
    if (i % 2 == 0) mio.SavePicture("/tmp/hrp/start-" + std::to_string(10 + i) + ".png");
    mio.Step(.5);
  }
  const double begin = mio.GetApp().Time().GameTime();
  CleanNextRubbish(mio);
  std::cerr << mio.GetApp().Time().GameTime() - begin << " s for the first\n";
}

TEST_F(ReviewProbe, Rounds) {
  for (int round = 0; round < 4; ++round) {
    Visitor& mio = Arrive({}, 50101);
    Play(mio, round);
    mio.GoTo(TestPlace);
  }
}

}  // namespace
}  // namespace Zorvan
