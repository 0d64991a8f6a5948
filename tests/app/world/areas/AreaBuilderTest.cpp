/*
 * Builds the last master area with AreaBuilder, using small factories in place of real ones, and
 * checks what is loaded, placed and cleaned up. The fixture adds two scenes to the master data,
 * one that cannot be loaded and one that can, so a build here reports a failure even when it
 * succeeds. The last test leaves the builder out and drives an AreaObjectController through
 * Showing and Sign, whose visibility it switches by hand.
 */
#include <gmock/gmock.h>

#include "app/core/MainSystem.h"
#include "app/world/areas/AreaSceneParams.h"
#include "app/world/builder/AreaBuilder.h"
#include "app/world/builder/AreaObjectController.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/physics/SphereCollider.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Placing : AreaObjectFactory {
  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override {
    // Longer than the one frame Failing waits, so a cancellation arrives while this is still
    // pending and Placed stays empty.
    co_await Delay(1, token);
    Placed = SceneObject::Create(handler->AreaName());
  }
  Ref<SceneObject> Placed;
};

struct Failing : AreaObjectFactory {
  Task<> BuildAsync(AreaHandlerPtr, CancelToken) override {
    co_await NextFrame();
    throw std::runtime_error("a factory fails");
  }
};

struct Showing : IAreaObjectData {
  Vector3 Position() const override { return {1, 2, 3}; }
  Quaternion Rotation() const override { return {}; }
  bool IsVisible() const override { return IsDue; }
  bool IsDue = false;
};

struct Sign : AreaObjectController<Showing> {
  SceneObject* Renderer() const override { return Look; }
  // With HasLook false the look stays hidden even when the object becomes visible.
  void OnVisible() override { Look->SetActive(HasLook); }
  Ref<SceneObject> Look;
  bool HasLook = true;
};

class AreaBuilderTest : public PlaceTest {
 protected:
  AreaBuilderTest()
      : PlaceTest([](AllMasterdata& master) {
          // A copy, so both additions keep the other fields of the last asset and differ in id and
          // key: after an id of 7 come 8 and 9.
          MasterAreaAsset asset = master.MasterAreaAssets.Items().back();
          for (const char* key : {"area/nowhere.scene", "area/stream_lounge.scene"}) {
            ++asset.Id;
            asset.AssetId = key;
            master.MasterAreaAssets.Add(asset);
          }
        }) {}

  std::shared_ptr<AreaHandler> Build() {
    const auto params = std::make_shared<MasterAreaSceneParams>(
        Town().Content().Master().MasterAreas.Items().back());
    return Mio.Await([&] { return Builder.BuildAsync(params, {}); });
  }

  Visitor& Mio = Out.SignIn();
  AreaBuilder& Builder = *MainSystem::Instance()->AreaBuilder;
  SceneManager& Scenes = Mio.GetApp().Scenes();
};

TEST_F(AreaBuilderTest, ObjectsGoIntoTheLastSceneThatLoadsAndGoWithIt) {
  const Placing* factory = Builder.AddFactory<Placing>();
  const auto handler = Build();
  // The missing scene is reported but does not stop the build. The exchange empties the list, so
  // these failures are not counted again later.
  EXPECT_THAT(std::exchange(Mio.Failures, {}), ElementsAre(HasSubstr("area/nowhere.scene")));
  EXPECT_EQ(factory->Placed->GetScene()->Name(), "stream_lounge");
  EXPECT_TRUE(Scenes.IsLoaded("test"));
  Mio.Await([&] { return handler->UnloadAsync({}); });
  // The Ref turns false because its object was destroyed together with the scene it was placed in.
  EXPECT_FALSE(factory->Placed);
  EXPECT_FALSE(Scenes.IsLoaded("test"));
}

TEST_F(AreaBuilderTest, AFactoryThatFailsStopsTheOthersAndUnloadsTheArea) {
  const Placing* factory = Builder.AddFactory<Placing>();
  Builder.AddFactory<Failing>();
  // The caller sees Canceled, while the factory's own error goes to Failures.
  EXPECT_THROW(Build(), Canceled);
  EXPECT_THAT(std::exchange(Mio.Failures, {}),
              ElementsAre(HasSubstr("area/nowhere.scene"), "a factory fails"));
  // Two seconds outlast the delay in Placing, so an object that was still placed after the
  // cancellation would be noticed.
  Mio.Step(2);
  EXPECT_FALSE(factory->Placed);
  EXPECT_FALSE(Scenes.IsLoaded("test"));
}

TEST_F(AreaBuilderTest, APlacedObjectComesAndGoesWithItsTime) {
  const auto place = [](bool isDue, bool hasLook) {
    SceneObject* object = SceneObject::Create("sign");
    object->Add<SphereCollider>();
    const Ref<Sign> sign = object->Add<Sign>();
    sign->Look = SceneObject::Create("look", object);
    sign->HasLook = hasLook;
    const auto data = std::make_shared<Showing>();
    data->IsDue = isDue;
    sign->InitializeAsync(data).Result();
    return sign;
  };
  const Ref<Sign> there = place(true, true), coming = place(false, true),
                  unseen = place(false, false);
  Mio.Frames(2);
  EXPECT_EQ(there->Owner()->Position(), (Vector3{1, 2, 3}));
  EXPECT_FALSE(coming->Look->IsActive() || coming->Get<Collider>()->IsEnabled());

  // Turns each one round: the first is no longer due and is destroyed, the second appears with its
  // collider, and the third becomes due but has no look to show.
  for (const Ref<Sign>& sign : {there, coming, unseen}) sign->Data->IsDue = !sign->Data->IsDue;
  Mio.Frames(2);
  EXPECT_FALSE(there);
  EXPECT_TRUE(coming->Look->IsActive() && coming->Get<Collider>()->IsEnabled());
  EXPECT_FALSE(unseen->Look->IsActive());
}

}  // namespace

}  // namespace Zorvan
