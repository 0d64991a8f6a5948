/*
 * Plays one scripted visit to the cleaning round and saves a row of numbered pictures: the visitor
 * walks up to rubbish, cleans it, strikes a zombie and takes a hit. It asserts nothing itself; the
 * pictures and the lines on stderr are there to be looked at. The steps share one round, so each
 * starts from where the one before left the player.
 */
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/world/areas/AreaKinds.h"
#include "tests/support/PlaceTest.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Zorvan {
namespace {
class PlayerLookProbe : public PlaceTest {};

TEST_F(PlayerLookProbe, Look) {
  Out.SetHour(19);
  Visitor& mio = Arrive({}, 50101);
  mio.Until([&] { return mio.In([] { return RubbishGame::Instance() && RubbishGame::Instance()->CurrentState.Value() == RubbishGame::GameState::Play; }); }, "play", 90);
  auto own = [&] { return mio.Player()->Get<HalloweenPlayer>(); };
  mio.In([&] { own()->SetEquipItem(7213); });
  mio.Step(1);
  // to the nearest piece of rubbish
  std::vector<HalloweenItem*> items = mio.GetApp().Scenes().FindAll<HalloweenItem>();
  Vector3 best; float d = 1e9;
  for (auto* i : items) { const Vector3 p = i->Owner()->Position(); const float x = Vector3::Distance(p, mio.Position()); if (i->ModelTrans() && x < d) d = x, best = p; }
  // Height is dropped to keep the way level. The factor 57.3 turns radians into degrees: a way of
  // (1, 0, 0) gives atan2(1, 0) = 1.57, about 90 degrees.
  const Vector3 way = (best - mio.Position()).WithY(0).Normalized();
  mio.StandAt(best - way * 3.f, std::atan2(way.X, way.Z) * 57.3f);
  mio.Step(.5);
  mio.WalkTo(best - way * 1.3f, .4f);
  mio.Step(.5);
  mio.SavePicture("/tmp/hp-probe-0.png");
  std::cerr << "can " << own()->CanCleanRubbish() << " did " << mio.In([&] { return own()->ActiveSkill(ESkillName::CleanRubbish); }) << "\n";
  int n = 1;
  // n runs on through all three loops: pictures 1 to 5 show the cleaning, 6 to 10 the strike, 11
  // to 13 the hit.
  for (const float s : {.3f, .4f, .3f, .3f, .5f}) { mio.Step(s); mio.SavePicture("/tmp/hp-probe-" + std::to_string(n++) + ".png"); }
  std::cerr << "score " << mio.In([] { return RubbishGame::Instance()->ScoreManager()->CurrentScore.Value(); }) << "\n";
  const Vector3 at = mio.Position();
  mio.LookAround({300, 0});
  auto* zombie = mio.GetApp().Scenes().FindFirst<ZombieController>();
  mio.In([&] { zombie->Get<NavMeshAgent>()->Warp(at + way * 1.7f); });
  mio.In([&] { RubbishGame::Instance()->ScoreManager()->AddScore(10, 100); });
  mio.Step(.1);
  std::cerr << "attack " << mio.In([&] { return own()->ActiveSkill(ESkillName::AttackZombie); }) << "\n";
  for (const float s : {.35f, .25f, .25f, .2f, .5f}) { mio.Step(s); mio.SavePicture("/tmp/hp-probe-" + std::to_string(n++) + ".png"); }
  mio.Step(1);
  mio.In([&] { return own()->ActiveSkill(ESkillName::TakeDamage); });
  for (const float s : {.12f, .35f, .3f}) { mio.Step(s); mio.SavePicture("/tmp/hp-probe-" + std::to_string(n++) + ".png"); }
}
}  // namespace
}  // namespace Zorvan
