/*
 * Runs a wall crab and a marching drummer in a small scene and watches them over simulated time.
 * Place loads the assets, then builds the scene from lines of text that set the controllers'
 * fields. The tests step the clock and read the result from child objects, materials, animation
 * events and sound levels.
 */
#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "app/world/creatures/CrabController.h"
#include "app/world/creatures/KuidaoreController.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {

namespace {

class CreaturesTest : public PlaceTest {
 protected:
  SceneObject* Place(const std::string& lines) {
    // Awaited before the scene is built, because its lines refer to these assets with @.
    for (const char* key : {"creature/crab", "creature/drummer"})
      _mio.Await([&] { return MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Thing>(key); });
    _mio.Await([] {
      return MainSystem::Instance()->RemoteAssets->LoadAssetAsync<AudioClip>("se/drum.wav");
    });
    return Thing::FromFile(lines, "test.thing")->Instantiate();
  }

  Visitor& _mio = Arrive();
};

TEST_F(CreaturesTest, TheCrabFadesInClimbsItsRoundsAndComesBack) {
  SceneObject* wall = Place(
      "CrabController crabTemplate=@creature/crab.thing crabCopySpawn=. waitToStartTimeSeconds=2 "
      "cyclesUntilDisappear=1 speedRangeMin=2 waitingTimeMaxSeconds=0.5 crabDisappearTime=0.1\n");
  // The start delay is 2 seconds, so at 1.9 the wall is still empty. At 4.0 the crab exists but is
  // only about a quarter visible, which shows that it fades in.
  _mio.Step(1.9);
  EXPECT_TRUE(wall->Children().empty());
  _mio.Step(2.1);
  ASSERT_EQ(wall->Children().size(), 1u);
  EXPECT_NEAR(wall->GetInChildren<Renderer>()->SharedMaterial()->GetFloat("_BaseAlpha"), 0.25,
              0.02);

  std::string climbs;
  auto* events = wall->GetInChildren<CrabAnimationEventReceiver>();
  events->OnFinishedClimbUpObservable.Subscribe(wall, [&] { climbs += "up "; });
  events->OnFinishedClimbDownObservable.Subscribe(wall, [&] { climbs += "down "; });
  _mio.Until([&] { return wall->Children().empty(); }, "the crab to go");
  // With cyclesUntilDisappear=1 the crab is expected to climb up and down twice before it goes.
  EXPECT_EQ(climbs, "up down up down ");
  // Pins the return to between 3.8 and 4.2 seconds after the crab has gone.
  _mio.Step(3.8);
  EXPECT_TRUE(wall->Children().empty());
  _mio.Step(0.4);
  EXPECT_EQ(wall->Children().size(), 1u);
}

TEST_F(CreaturesTest, TheDrummerMarchesToAndFroAsLoudAsTheEffects) {
  SceneObject* street = Place(R"(object a at=10,0,0
object b at=10,0,2
object c at=12,0,2
object drummer thing=creature/drummer.thing at=10,0,0
  ZombieRoute positionList=a;b;c
  KuidaoreController animator=. animationEventReceiver=. navAgent=. audioSource=. zombieRoute=. drumBeat=@se/drum.wav
)");
  SceneObject* drummer = street->FindChild("drummer");
  int beats = 0;
  drummer->Get<KuidaoreAnimationEventReceiver>()->OnDrumBeatObservable.Subscribe(drummer,
                                                                                 [&] { ++beats; });
  // He starts at a, so the record does too.
  std::string way = "a";
  _mio.Until(
      [&] {
        for (const char* point : {"a", "b", "c"}) {
          const float distance =
              Vector3::Distance(street->FindChild(point)->Position(), drummer->Position());
          // A point counts within 0.4 and is not written twice in a row while he lingers there.
          // Neighbouring points lie 2 apart, so their circles never overlap.
          if (distance < 0.4f && !way.ends_with(point)) way += point;
        }
        return way.size() == 6;
      },
      "the march");
  // Six letters cover the way out to c, the way back to a and the start of the next round.
  EXPECT_EQ(way, "abcbab");
  EXPECT_GT(beats, 5);

  const AudioSource& drum = drummer->Get<AudioEmitter>()->Source();
  SoundManager::Current().SeSettings.Volume.Set(0.6f);
  // The drum plays at half the effects volume, so 0.6 gives 0.3, and switching effects off
  // silences it whatever the volume.
  EXPECT_FLOAT_EQ(drum.Level(), 0.3f);
  SoundManager::Current().SeSettings.IsOn.Set(false);
  EXPECT_EQ(drum.Level(), 0);
}

}  // namespace

}  // namespace Zorvan
