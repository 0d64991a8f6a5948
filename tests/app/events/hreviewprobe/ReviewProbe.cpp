#include <iostream>

#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "tests/support/PlaceTest.h"
#include "tour/HalloweenSteps.h"

namespace Zorvan {
namespace {

class ReviewProbe : public PlaceTest {
 protected:
  ReviewProbe() { Out.SetHour(19); }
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
        if (power >= 100 ? PurifyNextZombie(mio) : CleanNextRubbish(mio)) ++(power >= 100 ? woken : pieces);
      } catch (const DriveError& e) { std::cerr << e.what() << "\n"; mio.Step(.5); }
      std::cerr << now() << " s: pieces " << pieces << " woken " << woken << " hits " << hits << " score " << (score ? score->CurrentScore.Value() : -1) << "\n";
      if (now() > last + 3) last = now(), mio.SavePicture("/tmp/hrp/" + std::to_string(round) + "-" + std::to_string(10 + shot++) + ".png");
    }
    std::cerr << "state " << int(RoundOf(mio)->CurrentState.Value()) << " asked end " << Asked("/halloween2023/game/end") << " info " << Asked("/halloween2023/getUserInfo") << " left " << RoundOf(mio)->TimeManager()->RemainingTime.Value() << "\n";
    mio.SavePicture("/tmp/hrp/" + std::to_string(round) + "-end.png");
  }
};

TEST_F(ReviewProbe, Rounds) {
  for (int round = 0; round < 4; ++round) {
    Visitor& mio = Arrive({}, 50101);
    Play(mio, round);
    mio.GoTo(TestPlace);
  }
}

}  // namespace
}  // namespace Zorvan
