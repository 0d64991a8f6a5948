/*
 * Measures and photographs the zombies of place 50101; it prints to the error stream and saves
 * pictures, and the tests state no expectations of their own. Each test first waits for a round
 * that is in play. One compares frame times with and without the zombies, one wakes three of them
 * beside the player, and one plays a whole round while a component on the player's object counts
 * chases and wind-ups.
 */
#include <chrono>
#include <iostream>

#include "app/core/MainSystem.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/avatar/character/LiveCharacter.h"
#include "engine/animation/Animator.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/WorldPicture.h"
#include "engine/window/Screen.h"
#include "tests/support/PlaceTest.h"
#include "tour/HalloweenSteps.h"

namespace Zorvan {
namespace {

class ZombieLook : public PlaceTest {};

std::vector<ZombieController*> All(Visitor& mio) { return mio.GetApp().Scenes().FindAll<ZombieController>(); }

// The average is in processor time, as clock counts it, not time on the wall. Each turn steps the
// app and then draws the world by hand, so both costs are in the result.
double FrameMs(Visitor& mio, int frames = 60) {
  const clock_t began = clock();
  for (int i = 0; i < frames; ++i) { mio.Step(); mio.In([] { WorldPicture::Current().Draw(); }); }
  return (clock() - began) * 1000. / CLOCKS_PER_SEC / frames;
}

TEST_F(ZombieLook, Cost) {
  Visitor& mio = Arrive({}, 50101);
  WaitForRound(mio, RubbishGame::GameState::Play);
  mio.Step(7);
  const auto zombies = All(mio);
  mio.In([] { Screen::Current().Resize(540, 960); });
  const Vector3 me = mio.Position();
  int at = 0;
  // Rows of three in front of the player: for at = 4, x is 4 % 3 - 1 = 0 and z is 3 + 1 * 1.2 =
  // 4.2, because 4 / 3 divides whole numbers.
  const auto line = [&] { at = 0; for (auto* z : zombies) { mio.In([&] { z->ReceiveAttack(); z->Owner()->SetPosition(me + Vector3{at % 3 - 1.f, 0, 3.f + at / 3 * 1.2f}); }); ++at; } };
  line();
  std::cerr << zombies.size() << " zombies\n";
  for (auto* z : zombies) {
    std::size_t vertices = 0, far = 0, draws = 0, bones = 0;
    for (auto* r : z->Owner()->AllInChildren<SkinnedMeshRenderer>()) {
      ++draws; vertices += r->GetMesh()->Data().Positions.size(); bones += r->Bones.size();
      for (auto& s : r->GetMesh()->Data().SubMeshes) far += s.IndexCount / 3;
    }
    std::cerr << draws << " meshes, " << vertices << " vertices (both levels), " << far << " near triangles, " << bones << "\n";
  }
  mio.SavePicture("/tmp/hz/900.png");
  for (int round = 0; round < 3; ++round) {
    const double with = FrameMs(mio);
    mio.In([&] { for (auto* z : zombies) z->SetActive(false); });
    const double without = FrameMs(mio);
    mio.In([&] { for (auto* z : zombies) z->SetActive(true); });
    mio.In([&] { for (auto* z : zombies) for (auto* r : z->Owner()->AllInChildren<SkinnedMeshRenderer>()) for (auto& m : r->OwnMaterials()) m->SetFloat("_MapRatio", 1); });
    const double plain = FrameMs(mio);
    // Back to 0, or the next round would take its first measurement with the ratio of the plain
    // one.
    mio.In([&] { for (auto* z : zombies) for (auto* r : z->Owner()->AllInChildren<SkinnedMeshRenderer>()) for (auto& m : r->OwnMaterials()) m->SetFloat("_MapRatio", 0); });
    std::cerr << "plain shader " << plain << " ms; ";
    std::cerr << "frame " << with << " ms with, " << without << " ms without\n";
  }
}

TEST_F(ZombieLook, Wake) {
  Visitor& mio = Arrive({}, 50101);
  WaitForRound(mio, RubbishGame::GameState::Play);
  mio.Step(6);
  const auto zombies = All(mio);
  int shot = 500;
  const Vector3 me = mio.Position();
  // The indices go up to 4 and are not checked, so the place must hold at least five zombies.
  for (int i : {0, 2, 4}) {
    mio.In([&] { zombies[i]->ReceiveAttack(); zombies[i]->Owner()->SetPosition(me + Vector3{.8f, 0, 1.8f}); zombies[i]->Owner()->SetEulerAngles({0, 200, 0}); zombies[i]->Die(true); });
    // The number rises only when a picture is saved, so the names have no gaps: 18 for each
    // zombie, 500 to 517 for the first and 518 to 535 for the second.
    for (int j = 0; j < 20; ++j) { mio.Step(.5); if (j != 5 && j != 4) mio.SavePicture("/tmp/hz/" + std::to_string(shot++) + ".png"); }
  }
}

struct Spy : Component {
  std::map<ZombieController*, std::pair<bool, bool>> Was;
  int Chases = 0, WindUps = 0;
  void OnEachFrame() override {
    for (auto* z : App::Current().Scenes().FindAll<ZombieController>()) {
      // A zombie seen for the first time starts with false twice, so one that already chases
      // counts at once. Afterwards only a change from false to true counts, however many frames
      // the state lasts.
      auto& [chased, wound] = Was[z];
      const bool c = !!z->Target();
      // Without hips a zombie counts as not winding up; with them, their parent must carry the
      // Animator.
      SceneObject* hips = z->Owner()->FindDescendant("hips");
      const bool w = hips && hips->Parent()->Get<Animator>()->CurrentState().Name == "prepare";
      Chases += c && !chased; WindUps += w && !wound;
      chased = c; wound = w;
    }
  }
};

TEST_F(ZombieLook, Round) {
  Visitor& mio = Arrive({}, 50101);
  WaitForRound(mio, RubbishGame::GameState::Play);
  int hits = 0, shot = 0, pieces = 0, woken = 0;
  double last = 0;
  auto* player = mio.Player()->Get<LiveCharacter>()->MiniGamePlayer.Get();
  player->ActiveSkillId.Subscribe(player, [&](int id) { if (id == int(ESkillName::TakeDamage)) ++hits, std::cerr << "hit at " << mio.GetApp().Time().GameTime() << "\n"; });
  auto* spy = mio.In([&] { return player->Owner()->Add<Spy>(); });
  const double begin = mio.GetApp().Time().GameTime();
  while (RoundOf(mio)->CurrentState.Value() == RubbishGame::GameState::Play) {
    // A step that cannot be driven is printed and half a second passes, so that game time goes on
    // and the loop can still reach the end of the round.
    try {
    const int power = RoundOf(mio)->ScoreManager()->CurrentPower.Value();
    // From a power of 100 on a zombie is purified, below that rubbish is cleaned, and a counter
    // rises only when the step reports success.
    if (power >= 100 ? PurifyNextZombie(mio) : CleanNextRubbish(mio)) power >= 100 ? ++woken : ++pieces;
    const double now = mio.GetApp().Time().GameTime() - begin;
    std::cerr << now << " s: pieces " << pieces << " woken " << woken << " hits " << hits << " power " << RoundOf(mio)->ScoreManager()->CurrentPower.Value() << " chases " << spy->Chases << " windups " << spy->WindUps << " zombies " << All(mio).size() << "\n";
    if (now > last + 2) last = now, mio.SavePicture("/tmp/hz/" + std::to_string(shot++) + ".png");
    } catch (const DriveError& e) { std::cerr << e.what() << "\n"; mio.Step(.5); }
  }
  std::cerr << "score " << RoundOf(mio)->ScoreManager()->CurrentScore.Value() << "\n";
}

}  // namespace
}  // namespace Zorvan
