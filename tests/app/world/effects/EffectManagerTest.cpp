/*
 * Covers effects spawned by number and the boxes that replace far buildings when the picture is
 * simplified. Refs serve as the probe for lifetime: they turn false once their object is
 * destroyed. The second test switches a shared quality setting back and forth over one map.
 */
#include "app/avatar/emote/EffectManager.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Thing.h"
#include "tests/app/avatar/AvatarTest.h"

namespace Zorvan {
namespace {

class EffectManagerTest : public AvatarTest {
 protected:
  static EffectManager& Effects() { return *MainSystem::Instance()->EffectManager; }
};

TEST_F(EffectManagerTest, EachEffectLivesUntilItsOwnSourceFiresOrAllAreCleared) {
  const Ref<EffectController> first = Await(Effects().GenerateEffectAsync(1, {1, 2, 3}));
  const Ref<EffectController> second = Await(Effects().GenerateEffectAsync(2, {}));
  const Ref<EffectController> third = Await(Effects().GenerateEffectAsync(3, {}));
  EXPECT_EQ(first->Owner()->Position(), (Vector3{1, 2, 3}));
  App().Step(0.5);
  for (const auto& effect : {first, second, third}) {
    EXPECT_EQ(effect->GetInChildren<ParticleSystem>()->SortingOrder, 10000);
    EXPECT_GT(effect->GetInChildren<ParticleSystem>()->ParticleCount(), 0);
  }

  Subject<Unit> ended;
  int finishes = 0;
  first->SetFinishSource(ended);
  first->FinishObservable().Subscribe([&] { ++finishes; });
  // The first signal ends the effect and destroys it. The second finds nothing left to finish, so
  // the count stays at one.
  ended.Publish();
  ended.Publish();
  EXPECT_EQ(finishes, 1);
  EXPECT_FALSE(first);
  EXPECT_TRUE(second);

  // An effect that was destroyed from outside must not upset the clearing of those that remain.
  Destroy(second->Owner());
  Effects().Clear();
  EXPECT_FALSE(third);
  // An unknown number ends the task as canceled instead of giving an empty effect.
  EXPECT_THROW(Await(Effects().GenerateEffectAsync(9999, {})), Canceled);
}

TEST_F(EffectManagerTest, TheSimplePicturePutsBoxesInThePlaceOfFarBuildings) {
  SimplifySetting& simplify = QualityManager::Current().SimplifySetting;
  simplify.SetValue(1);
  // The box is loaded before the map that refers to it is instantiated.
  Await(MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Thing>("effect/dummy_box"));
  // Three cases: the tower has a LODGroup and a collider to take a box's size from, the shed has a
  // LODGroup but no collider, and the tree has neither.
  SceneObject* map = Thing::FromFile(R"(MapObjectQualityController dummyObjectPref=@effect/dummy_box
object tower_far at=5,0,40
  LODGroup
  object body_LOD0 at=0,15,0
    MeshRenderer shape=cube
    BoxCollider size=10,30,8
object shed_far
  LODGroup
  object body_LOD0
object tree_far
)",
                                     "Map.thing")
                         ->Instantiate();
  App().Step();
  const Ref<SceneObject> dummy = map->FindChild("body_LOD0_Dummy");
  ASSERT_TRUE(dummy);
  EXPECT_EQ(dummy->LocalScale(), (Vector3{10, 30, 8}));
  // The collider's object is 15 above the tower at 5,0,40, so the box stands at 5,15,40.
  EXPECT_EQ(dummy->Position(), (Vector3{5, 15, 40}));
  for (const bool isSimple : {true, false, true}) {
    simplify.SetValue(isSimple);
    EXPECT_EQ(dummy->IsActive(), isSimple);
    EXPECT_EQ(map->FindChild("tower_far")->IsActive(), !isSimple);
    // The shed is hidden too, although no box takes its place.
    EXPECT_EQ(map->FindChild("shed_far")->IsActive(), !isSimple);
    EXPECT_TRUE(map->FindChild("tree_far")->IsActive());
    // The three objects and one box. Switching again must reuse that box, not add another.
    EXPECT_EQ(map->Children().size(), 4u);
  }
}

}  // namespace
}  // namespace Zorvan
