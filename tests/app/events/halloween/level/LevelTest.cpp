/*
 * Builds a small street from text and runs LevelManager, its items and its zombies on it, with no
 * RubbishGame around. The master data is changed before Mio arrives; Fill then instantiates the
 * street, subscribes to its counts and pickups and only after that calls Initialize, so the first
 * events are heard too. Tests walk Mio to a piece, call GetItem and compare Items, Counts and
 * Taken. Others try the vacuum effect, a cleaner's loudness and the drawing of random numbers by
 * themselves.
 */
#include <set>

#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/events/halloween/level/FxVaccumController.h"
#include "app/events/halloween/level/HalloweenGadget.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/level/HalloweenItemFactory.h"
#include "app/events/halloween/level/LevelManager.h"
#include "app/events/halloween/level/ObjectSoundPlayer.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Thing.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

// A street of five places for rubbish, four metres from each other.
class LevelTest : public PlaceTest {
 protected:
  // One less than the five places, so there is a free place even on a full street. Interval is in
  // seconds.
  static constexpr int Limit = 4, Interval = 5;

  LevelTest()
      : PlaceTest([](AllMasterdata& master) {
          auto& row = master.MasterHalloween2023PlacementRestrictions.Edit()[0];
          row.RubbishPlacementLimit = Limit;
          row.RubbishSpawnInterval = Interval;
        }) {
    // Mio is a member with an initialiser, so the arrival comes after the base has been given the
    // changed rows and before this body runs.
    Mio.In([&] {
      Mio.Player()->Owner()->Add<HalloweenPlayer>()->Init(Mio.Player()->Get<LiveCharacter>());
    });
  }

  // The values go onto the LevelManager line as they are, and the zombies text is added at the end
  // as further root objects. Each call replaces Root, so an earlier street has to be destroyed
  // first if it should not stay.
  LevelManager& Fill(const std::string& values, const std::string& zombies = "") {
    std::string lines = "object level\n  LevelManager " + values + R"(
object places
  EventLocalGenerate
object items
  HalloweenItemFactory
  object parent
  object effectRendererParent
  object halloweenItem active=false
    HalloweenItem
  object spawnPointsRoot
)";
    // The places lie at x = -8, -4, 0, 4 and 8, all with z = 6.
    for (int i = 0; i < 5; ++i)
      lines += "    object point at=" + std::to_string(i * 4 - 8) + ",0,6\n      ItemSpawnPoint\n";
    lines += zombies;
    return *Mio.In([&] {
      Root = Thing::FromFile(lines, "street.thing")->Instantiate();
      auto* level = Root->GetInChildren<LevelManager>();
      level->RubbishCountObservable().Subscribe(level,
                                                [this](int count) { Counts.push_back(count); });
      level->PickUpRubbishAsObservable().Subscribe(
          level, [this](const RubbishItemData& rubbish) { Taken.push_back(rubbish.Score); });
      level->Initialize();
      return level;
    });
  }
  // New pieces are put under "parent". The inactive pattern they are made from lies beside it and
  // is not counted.
  std::vector<HalloweenItem*> Items() const {
    return Root->FindDescendant("parent")->AllInChildren<HalloweenItem>();
  }
  // The wait gives the level time to notice who stands at the piece.
  void StandAt(const HalloweenItem& item) {
    Mio.StandAt(item.Owner()->Position());
    Mio.Step(.7);
  }
  // Reads 1 while the player is at the piece and 0 when not.
  static float Highlight(const HalloweenItem& item) {
    return item.ModelTrans()->GetInChildren<Renderer>()->SharedMaterial()->GetFloat(
        "_Highlighting");
  }

  Visitor& Mio = Arrive();
  SceneObject* Root = nullptr;
  std::vector<int> Counts;
  std::vector<int> Taken;
};

TEST_F(LevelTest, AnEmptiedStreetStaysEmptyAndOneThatIsLeftIsNotEmptied) {
  LevelManager& level = Fill("isItemRespawn=false");
  Mio.Until([&] { return Items().size() == Limit; }, "rubbish");
  // The count is reported after each piece, not once for the whole street.
  EXPECT_EQ(Counts, (std::vector{1, 2, 3, 4}));
  std::set<float> places;
  // All places share one z, so x alone tells them apart.
  for (const HalloweenItem* item : Items()) places.insert(item->Owner()->Position().X);
  EXPECT_EQ(places.size(), Limit) << "two pieces lie at one place";

  HalloweenItem& first = *Items()[0];
  StandAt(first);
  EXPECT_EQ(Highlight(first), 1);
  // The shared pointer keeps the data alive after the piece is gone, so that its score can be
  // compared below.
  const std::shared_ptr<ItemData> data = level.CurrentItemData();
  ASSERT_TRUE(data && data->IsTrigger);
  Mio.StandAt({0, 0, -8});
  Mio.Step(.7);
  EXPECT_EQ(Highlight(first), 0);
  // The piece was within reach a moment ago, so this fails if the level still holds on to it after
  // the player has walked off.
  Mio.In([&] { level.GetItem(); });
  EXPECT_EQ(Items().size(), Limit) << "taken from afar";

  StandAt(first);
  Mio.In([&] {
    // Two calls in the same frame must count as one pickup, with one score in Taken.
    level.GetItem();
    level.GetItem();
  });
  // Twice the spawn interval, long enough for a new piece to come if respawning were on.
  Mio.Step(2 * Interval);
  EXPECT_EQ(Taken, std::vector{data->RubbishData->Score});
  EXPECT_EQ(Items().size(), Limit - 1);

  // Cleared first, so that whatever is reported while the street is torn down stands out.
  Counts.clear();
  Mio.In([&] { Destroy(Root); });
  Mio.Step(1);
  EXPECT_EQ(Counts, std::vector<int>());
}

TEST_F(LevelTest, WhatIsTakenComesBackSlowlyAtAFreePlace) {
  LevelManager& level = Fill("isItemRespawn=true");
  // The first filling has one second, while a piece that was taken may need the whole interval.
  Mio.Until([&] { return Items().size() == Limit; }, "rubbish", 1);
  for (int round = 0; round < 3; ++round) {
    StandAt(*Items()[0]);
    Mio.In([&] { level.GetItem(); });
    // After a pickup three pieces lie on five places, so two are free. The short wait shows that
    // the new piece does not come at once.
    Mio.Step(.2);
    EXPECT_EQ(Items().size(), Limit - 1);
    Mio.Until([&] { return Items().size() == Limit; }, "new rubbish", Interval);
  }
  std::set<float> places;
  for (const HalloweenItem* item : Items()) places.insert(item->Owner()->Position().X);
  EXPECT_EQ(places.size(), Limit);
}

TEST_F(LevelTest, ACleanerDrawsThePieceInUnlessItIsInterrupted) {
  Fill("isItemRespawn=false");
  Mio.Until([&] { return Items().size() == Limit; }, "rubbish");
  const HalloweenItem& item = *Items()[0];
  auto* look = item.ModelTrans()->GetInChildren<MeshRenderer>();
  const auto strength = [&] { return look->SharedMaterial()->GetFloat("_SuckStrength"); };
  const auto thing = Mio.Await([] {
    return MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Thing>("Ingame/Fx/Vacuum");
  });
  int finished = 0;
  SceneObject* nozzle = nullptr;
  FxVaccumController* vacuum = nullptr;
  Mio.In([&] {
    nozzle = SceneObject::Create("nozzle");
    nozzle->SetPosition(item.Owner()->Position() + Vector3{0, 1, -1.4f});
    vacuum = thing->Instantiate()->Get<FxVaccumController>();
    vacuum->FxFinishedObservable().Subscribe(vacuum, [&] { ++finished; });
    vacuum->Play(nozzle, item.ModelTrans(), look);
  });
  Mio.Step(.5);
  const auto* pieces = vacuum->Owner()->FindDescendant("rubbishParticle")->Get<ParticleSystem>();
  EXPECT_GT(pieces->ParticleCount(), 0);
  // The orbital offset, turned into a point of the world, must be the nozzle, or the particles
  // would circle round something else.
  EXPECT_LT(
      Vector3::Distance(pieces->Owner()->TransformPoint(pieces->OrbitalOffset), nozzle->Position()),
      .01f);

  // Stop begins the end of the effect, in which the strength rises to 1. Cancel breaks that off:
  // the piece gets its look back and nobody is told that it finished.
  Mio.In([&] { vacuum->Stop(); });
  EXPECT_SOON(Mio, strength() == 1);
  Mio.In([&] { vacuum->Cancel(); });
  Mio.Step(1);
  EXPECT_EQ(strength(), 0);
  EXPECT_EQ(finished, 0);

  Mio.In([&] { vacuum->Stop(); });
  Mio.Step(.3);
  // A second Stop during the ending must not report twice. Counted from the first one, the end is
  // still to come at 0.6 seconds and has been reported once at 0.9.
  Mio.In([&] { vacuum->Stop(); });
  Mio.Step(.3);
  EXPECT_EQ(finished, 0);
  Mio.Step(.3);
  EXPECT_EQ(finished, 1);
}

TEST_F(LevelTest, AFreePlaceGetsItsZombieWithTheNextTerm) {
  LevelManager& level = Fill("isZombieRespawn=true zombieSpawnTerm=2000", R"(object zombies
  ZombieFactory
object zombieSpawnPointRoot
  object left at=-8,0,-8
    ZombieSpawnPoint id=1
  object right at=8,0,-8
    ZombieSpawnPoint id=2
object route
  ZombieRoute positionList=left;right
)");
  const auto zombies = [&] {
    return Root->FindDescendant("zombies")->AllInChildren<ZombieController>();
  };
  int vanished = 0;
  Mio.In([&] { level.ZombieVanishedObservable().Subscribe(&level, [&] { ++vanished; }); });
  // The term is 2000 milliseconds, so at 1.5 seconds the street must still be empty.
  Mio.Step(1.5);
  EXPECT_TRUE(zombies().empty());
  Mio.Until([&] { return zombies().size() == 2; }, "zombies", 5);
  Mio.Step(1);
  // A Ref turns false when its object is destroyed, which is how the test tells the vanished
  // zombie from the one that stays.
  const Ref<ZombieController> gone = zombies()[1], other = zombies()[0];
  const Vector3 place{8, 0, -8};
  // Two metres of tolerance, because the zombie has had a second to walk away from its point.
  EXPECT_LT(Vector3::Distance(gone->Owner()->Position(), place), 2);
  Mio.In([&] { gone->IsDead.Set(true); });
  Mio.Step(.1);
  EXPECT_FALSE(gone);
  EXPECT_EQ(vanished, 1);
  Mio.Until([&] { return zombies().size() == 2; }, "another zombie", 3);
  EXPECT_TRUE(other);
  // The newcomer is listed behind the one that stayed, and it must appear at the place that became
  // free.
  EXPECT_LT(Vector3::Distance(zombies()[1]->Owner()->Position(), place), 2);
}

TEST_F(LevelTest, AStreetCanBeLeftAtAnyMoment) {
  const std::string zombies = R"(object zombies
  ZombieFactory
object zombieSpawnPointRoot
  object left at=-8,0,-8
    ZombieSpawnPoint id=1
)";
  // The street is destroyed after 0.1 to about 0.42 seconds, one frame later each time, so the end
  // falls on different stages of spawning. Nothing is expected outright: the test passes if no
  // step fails.
  for (int frames = 0; frames < 20; ++frames) {
    Fill("isItemRespawn=true isZombieRespawn=true zombieSpawnTerm=100", zombies);
    Mio.Step(.1 + frames / 60.);
    Mio.In([&] { Destroy(Root); });
    // Work that was still waiting when the street went gets a few frames to wake up without it.
    Mio.Step(.05);
  }
}

TEST_F(LevelTest, WhatACleanerSaysIsAsLoudAsTheEffects) {
  // The return type is written out because a lambda would otherwise return a copy, and changes to
  // it would not reach the SoundManager.
  SeSoundSettings& settings =
      Mio.In([]() -> SeSoundSettings& { return SoundManager::Current().SeSettings; });
  const auto* cleaner =
      Mio.In([] { return SceneObject::Create("cleaner")->Add<HalloweenGadget>(); });
  const AudioSource& voice = cleaner->Get<AudioEmitter>()->Source();
  Mio.In([&] { settings.Volume.Set(.3f); });
  EXPECT_EQ(voice.Level(), .3f);
  EXPECT_EQ(voice.MaxDistance(), 20);
  Mio.In([&] { cleaner->Owner()->Get<HalloweenGadget>()->PlayInhaleDustSound(); });
  Mio.Until([&] { return voice.IsPlaying(); }, "its sound");
  // Switching the effects off silences the voice although Volume still stands at .3.
  Mio.In([&] { settings.IsOn.Set(false); });
  EXPECT_EQ(voice.Level(), 0);
}

TEST_F(LevelTest, ChanceLeavesOutTheOldNumber) {
  Mio.In([] {
    std::set<int> drawn;
    // The arguments are the old number and the upper bound, so 2 and 4 leave 0, 1 and 3. With 200
    // draws it is hardly possible that one of them is missed.
    for (int i = 0; i < 200; ++i) drawn.insert(HalloweenItemFactory::GetRandomValue(2, 4));
    EXPECT_EQ(drawn, (std::set{0, 1, 3}));
  });
}

}  // namespace
}  // namespace Zorvan
