#include "app/core/MainSystem.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/events/halloween/zombie/ZombieFactory.h"
#include "app/events/halloween/zombie/ZombieSpawnPoint.h"
#include "app/avatar/character/LiveCharacter.h"
#include "engine/scene/Thing.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {
namespace {

class ZombieLook : public PlaceTest {};

TEST_F(ZombieLook, Pictures) {
  Visitor& mio = Arrive();
  mio.StandAt({0, 0, 0});
  mio.In([&] {
    Thing::FromFile(R"(object zombies
  ZombieFactory
object one at=-1.6,0,4.6 turn=0,160,0
  ZombieSpawnPoint id=1
object two at=0,0,6 turn=0,90,0
  ZombieSpawnPoint id=2
object three at=1.5,0,4.4 turn=0,-120,0
  ZombieSpawnPoint id=3
object way
  ZombieRoute positionList=a;b;c isLoop=true
  object a at=-4,0,9
  object b at=4,0,9
  object c at=0,0,4
)", "s.thing")->Instantiate();
  });
  std::vector<Ref<ZombieController>> zombies;
  for (int i = 0; i < 3; ++i)
    zombies.push_back(mio.Await([i] {
      return ZombieFactory::Instance()->GenerateAsync(App::Current().Scenes().FindAll<ZombieSpawnPoint>()[i], {});
    }));
  int shot = 0;
  const auto save = [&](double wait) {
    mio.Step(wait);
    mio.SavePicture("/tmp/hz/" + std::to_string(shot++) + ".png");
  };
  save(.3);
  for (int i = 0; i < 11; ++i) save(.45);
  mio.StandAt({0, 0, -12});
  mio.Step(4);
  mio.In([&] { zombies[0]->Owner()->SetPosition({-.9f, 0, -9}); zombies[1]->Owner()->SetPosition({0, 0, -8}); zombies[2]->Owner()->SetPosition({.9f, 0, -9});
    for (auto& z : zombies) z->Owner()->SetEulerAngles({0, 180, 0}), z->Die(false); });
  for (int i = 0; i < 20; ++i) save(.5);
}

}  // namespace
}  // namespace Zorvan
