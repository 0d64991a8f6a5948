/*
 * Checks how downloaded assets are loaded, shared and released, first with plain texts, then with
 * a scene whose parts lie in several bundles. A successful load counts one user and a release
 * takes one away; the asset goes with the last. The tests therefore keep weak pointers, which show
 * whether it is still held without holding it themselves. Asynchronous loads may fetch from the
 * network, while the form that returns an asset directly works with what is already on the device.
 * Both fixtures publish before a test body runs, and Town.Script() then slows or cuts the line.
 */
#include "app/assets/LoadPatiently.h"
#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/text/UserLanguage.h"
#include "engine/audio/AudioClip.h"
#include "engine/graphics/Sprite.h"
#include "engine/model/Glb.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Thing.h"
#include "engine/ui/Text.h"
#include "tests/app/assets/AssetTownTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class RemoteAssetLoadingTest : public AssetTownTest {
 protected:
  RemoteAssetLoadingTest() {
    Write("Basics/ui/star.txt", "a star");
    Write("Basics/ui/title.txt", "タイトル");
    Write("Basics/ui/en/title-en.txt", "Title");
    Write("Basics/View/Notice.ui", "text words text=Welcome\n");
    Write("labels.txt", "texts: Basics\n");
    PublishAndSetUp();
  }

  // Whether somebody holds the asset still.
  bool IsLoaded(const std::weak_ptr<std::string>& asset) { return !asset.expired(); }
};

TEST_F(RemoteAssetLoadingTest, AnAssetStaysUntilItsLastUserReleasesIt) {
  // Three loads succeed in this test, so three releases are needed. A strong pointer here would
  // keep the text alive and hide whether the manager had let go.
  const std::weak_ptr<std::string> star =
      Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt"));
  EXPECT_EQ(Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt")), star.lock());
  EXPECT_EQ(Assets().LoadAsset<std::string>("ui/star.txt"), star.lock());

  // A user who has left already does not count.
  CancelSource left;
  left.Cancel();
  EXPECT_THROW(Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt", left.Token())), Canceled);

  Assets().ReleaseAsset("ui/star.txt");
  Assets().ReleaseAsset("ui/star.txt");
  EXPECT_TRUE(IsLoaded(star));
  Assets().ReleaseAsset("ui/star.txt");
  EXPECT_FALSE(IsLoaded(star));
  // A release without a user left must pass quietly.
  Assets().ReleaseAsset("ui/star.txt");
}

TEST_F(RemoteAssetLoadingTest, UsersAtTheSameTimeShareOneDownload) {
  auto first = Assets().LoadAssetAsync<std::string>("ui/star.txt");
  // Starts before the first load has ended and has to join it, so the bundle is asked for once.
  auto second = Assets().LoadAssetAsync<std::string>("ui/star.txt");
  EXPECT_EQ(Finish(first), Finish(second));
  EXPECT_EQ(Asked(".bundle"), 1);
}

TEST_F(RemoteAssetLoadingTest, AFailedLoadIsTriedAgain) {
  Town.Script().Always("*", CityScript::NoConnection());
  // The failure must not be remembered, or the second load would throw too although the line is
  // back.
  EXPECT_THROW(Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt")), AssetError);
  Town.Script().Clear();
  EXPECT_EQ(*Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt")), "a star");
}

TEST_F(RemoteAssetLoadingTest, WhatNobodyWaitsForComesWhenTheLineIsBack) {
  const auto load = [this](CancelToken token) {
    // A function is handed over instead of a task because a failed load cannot be resumed: each
    // new attempt has to start a load of its own.
    return LoadPatiently([this] { return Assets().LoadAssetAsync<std::string>("ui/star.txt"); },
                         token);
  };
  Town.Script().Always("*", CityScript::NoConnection());
  CancelSource leaving;
  const auto star = load({}), ofOneWhoLeaves = load(leaving.Token());
  // Long enough for attempts to fail, yet the task neither ends nor throws. Cancelling one waiter
  // later leaves the other waiting.
  Step(20);
  EXPECT_TRUE(star.IsPending());
  leaving.Cancel();
  EXPECT_THROW(Finish(ofOneWhoLeaves), Canceled);
  Town.Script().Clear();
  EXPECT_EQ(*Finish(star), "a star");
}

TEST_F(RemoteAssetLoadingTest, ALoadGoesOnWhenItsFirstUserLeaves) {
  Town.Script().Always("*", CityScript::Late(5));
  CancelSource leaving;
  auto first = Assets().LoadAssetAsync<std::string>("ui/star.txt", leaving.Token());
  auto second = Assets().LoadAssetAsync<std::string>("ui/star.txt");
  // The first user started the download, but leaving ends just that user's task. The second still
  // gets the text.
  leaving.Cancel();
  EXPECT_THROW(Finish(first), Canceled);
  EXPECT_EQ(*Finish(second), "a star");

  // Taken from the loader directly, which adds no user. A single release then has to free the
  // text; had the user who left been counted, it would stay.
  const std::weak_ptr<std::string> star = AssetLoader::Current().Load<std::string>("ui/star.txt");
  Assets().ReleaseAsset("ui/star.txt");
  // A finished task holds its result, so it must be let go before the weak pointer can expire.
  second = {};
  Step();
  EXPECT_TRUE(star.expired()) << "whoever left holds nothing";
}

TEST_F(RemoteAssetLoadingTest, AnAssetCanBeUsedInACallbackOnly) {
  bool isCalled = false;
  std::weak_ptr<std::string> star;
  // The last argument makes the manager release the asset after the callback. Whoever wants to
  // keep it has to load it in another way.
  Assets().LoadAsset<std::string>(
      "ui/star.txt",
      [&](std::shared_ptr<std::string> asset) {
        isCalled = *asset == "a star";
        star = asset;
      },
      true);
  EXPECT_SOON(*this, isCalled);
  EXPECT_FALSE(IsLoaded(star));
}

TEST_F(RemoteAssetLoadingTest, ALabelBringsAllItsAssets) {
  const auto texts = Finish(Assets().LoadAssetsAsync<std::string>("texts"));
  // Basics holds four files: the star, two titles and the notice. The notice comes too, because it
  // is asked for as plain text here.
  EXPECT_EQ(texts.size(), 4u);
}

TEST_F(RemoteAssetLoadingTest, TheEnglishVariantIsPreferredWhereThereIsOne) {
  const auto load = [this](const std::string& address) {
    return Finish(Assets().LoadOnCurrentLanguageAsync<std::string>(address));
  };
  // Before the switch the plain file is taken. In English the folder "en" and the ending "-en" are
  // tried, and the star, which has no such variant, falls back to its plain file. An address
  // without either file gives null and does not throw.
  EXPECT_EQ(*load("ui/title.txt"), "タイトル");
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(*load("ui/title.txt"), "Title");
  EXPECT_EQ(*load("ui/star.txt"), "a star");
  EXPECT_EQ(load("ui/nothing.txt"), nullptr);

  struct {
    const char *Address, *English;
  } const cases[] = {
      {"UI/Banner/event_top.png", "UI/Banner/en/event_top-en.png"},
      {"Icon/Icon.png", "en/Icon-en/en/Icon-en.png"},
      {"no_folder", "en/no_folder-en"},
      {"folder/", "folder/"},
  };
  for (const auto& [address, english] : cases) {
    EXPECT_EQ(Assets().AddressInCurrentLanguage(address), english);
  }
  // Split at the dashes this is "a", nothing, "b" and "a". Empty and repeated segments are dropped
  // and the first of each is kept, which leaves "a-b".
  EXPECT_EQ(Assets().RemoveDuplicateSegments("a--b-a"), "a-b");
}

TEST_F(RemoteAssetLoadingTest, ObjectsAreBuiltFromDownloadedTemplates) {
  SceneObject* parent = SceneObject::Create("parent");
  // The address leaves out the ".ui" of the published file.
  const Ref<SceneObject> notice = Finish(
      Assets().InstantiateAsync("View/Notice", TransformPoint({1, 2, 3}, Quaternion()), parent));
  EXPECT_EQ(notice->Parent(), parent);
  EXPECT_EQ(notice->Position(), (Vector3{1, 2, 3}));
  EXPECT_EQ(notice->GetInChildren<Text>()->GetText(), "Welcome");
  // Handing the instance back destroys it, so the reference turns empty.
  Assets().ReleaseInstance(notice);
  EXPECT_FALSE(notice);
  EXPECT_THROW(Finish(Assets().InstantiateAsync("View/Nothing")), AssetError);
}

TEST_F(RemoteAssetLoadingTest, AnObjectTakesItsAssetWithIt) {
  const std::weak_ptr<std::string> star =
      Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt"));
  SceneObject* user = SceneObject::Create("user");
  // Ties the one user counted by the load above to the life of the object: while the object lives
  // the text stays, and its destruction gives the text back without an explicit release.
  RemoteAssetAutoRelease::Create(Assets(), user, "ui/star.txt");
  Step(1);
  EXPECT_TRUE(IsLoaded(star));
  Destroy(user);
  Step();
  EXPECT_FALSE(IsLoaded(star));
}

TEST_F(RemoteAssetLoadingTest, ASceneIsThereOnceUntilItIsUnloaded) {
  int filled = 0;
  GetApp().Scenes().Register("Stage", [&] { ++filled; });
  const auto first = Finish(Assets().LoadSceneAsync("Stage"));
  // A scene that is already there is returned as it is and is not filled a second time.
  const auto second = Finish(Assets().LoadSceneAsync("Stage"));
  EXPECT_TRUE(first.IsSuccess);
  EXPECT_EQ(first.Instance, second.Instance);
  EXPECT_EQ(filled, 1);
  // An unknown scene is reported as a failure and in the result, not by an exception. The line
  // below accounts for that report.
  EXPECT_FALSE(Finish(Assets().LoadSceneAsync("Nowhere")).IsSuccess);
  ExpectFailures(1);

  // Names that are not loaded are passed over, so the list may contain them.
  Finish(Assets().UnloadScenesAsync({"Stage", "Nowhere"}));
  EXPECT_FALSE(GetApp().Scenes().IsLoaded("Stage"));
  Finish(Assets().LoadSceneAsync("Stage"));
  // Clearing the manager also unloads the scenes that came through it.
  Finish(Assets().ClearAsync());
  EXPECT_FALSE(GetApp().Scenes().IsLoaded("Stage"));
}

// A scene, its thing, that one's model and the model's picture, each in a bundle of its own.
class RemoteThingsTest : public AssetTownTest {
 protected:
  RemoteThingsTest() {
    ModelData model;
    // Add returns an index by which later parts refer to earlier ones. The picture must come
    // before the material that uses it, and the material before the node. The key "wood" has to
    // match the name of the published picture.
    const int picture = model.Add(ModelImage{.Key = "wood"});
    const int wood = model.Add(ModelMaterial{.Textures = {{"_MainTex", picture}}});
    model.Add(
        ModelNode{.Name = "seat", .Mesh = model.Add(Mesh::Cube()->Data()), .Materials = {wood}});
    Write("Pictures/wood.png", Texture(4, 4).EncodePng());
    // Twice as wide as the plain picture, so that the width alone tells which one was loaded.
    Write("Pictures/en/wood-en.png", Texture(8, 8).EncodePng());
    Write("Models/Things/Bench.glb", WriteGlb(model));
    Write("Things/Things/Bench.thing", "root model=Things/Bench tag=Seat\n");
    Write("Park/Areas/Park.scene", "object bench thing=Things/Bench\n");
    // This line begins with "node" where the park has "object". The scene can be downloaded, but
    // loading it fails.
    Write("Park/Areas/Ruin.scene", "node rubble\n");
    Write("labels.txt", "park: Models Park Pictures Things\n");
    PublishAndSetUp();
  }
};

TEST_F(RemoteThingsTest, ASceneBringsAllThatItNames) {
  // The extension need not match: ".level" finds the published ".scene". Both loads are under way
  // together and must end in the same scene, not in two copies.
  auto first = Assets().LoadSceneAsync("Areas/Park.level"),
       second = Assets().LoadSceneAsync("Areas/Park.level");
  const Scene* park = Finish(first).Instance;
  ASSERT_TRUE(park);
  EXPECT_EQ(Finish(second).Instance, park);
  EXPECT_EQ(park->Name(), "Park");
  // A width of 4 is reached only if the scene, its thing, the model and the picture have all
  // arrived and been joined.
  EXPECT_EQ(
      park->Roots().at(0)->GetInChildren<Renderer>()->SharedMaterial()->MainTexture()->Width(), 4);
  Finish(Assets().UnloadSceneAsync("Areas/Park.level"));
  EXPECT_FALSE(GetApp().Scenes().IsLoaded("Park"));
}

TEST_F(RemoteThingsTest, ASceneThatIsFaultyOrNoLongerWantedIsNotThere) {
  EXPECT_FALSE(Finish(Assets().LoadSceneAsync("Areas/Ruin")).IsSuccess);
  ExpectFailures(1);
  CancelSource leaving;
  auto late = Assets().LoadSceneAsync("Areas/Park", SceneMode::Additive, leaving.Token());
  leaving.Cancel();
  EXPECT_THROW(Finish(late), Canceled);
  // Here the token is cancelled before the load begins, above it was cancelled on the way. Both
  // end in the same exception.
  EXPECT_THROW(Finish(Assets().LoadSceneAsync("Title", SceneMode::Additive, leaving.Token())),
               Canceled);
  // Gives a late scene time to appear, which it must not.
  Step(1);
  EXPECT_TRUE(GetApp().Scenes().Loaded().empty());
}

TEST_F(RemoteThingsTest, AnInstanceHoldsItsThingUntilItIsHandedBack) {
  const std::string key = "Things/Bench.prefab";
  // The last argument decides who gives the thing back. With false this is done by
  // ReleaseInstance, with true the destruction of the object is enough. Each instance counts as
  // one user, so the thing outlives the first and goes with the second.
  const Ref<SceneObject> kept = Finish(Assets().InstantiateAsync(key, nullptr, false));
  const Ref<SceneObject> other = Finish(Assets().InstantiateAsync(key, nullptr, true));
  EXPECT_EQ(kept->Tag, "Seat");
  const std::weak_ptr<Thing> thing = AssetLoader::Current().Load<Thing>(key);
  Assets().ReleaseInstance(kept);
  Step();
  EXPECT_FALSE(thing.expired());
  Destroy(other);
  Step();
  EXPECT_TRUE(thing.expired());

  SceneObject* parent = SceneObject::Create("parent");
  // The parent vanishes while the thing is still loading. Nothing can be built below it then, so
  // the task ends as cancelled.
  auto orphan = Assets().InstantiateAsync(key, parent);
  Destroy(parent);
  EXPECT_THROW(Finish(orphan), Canceled);
}

TEST_F(RemoteThingsTest, AKeyMeansTheSameForSizesLanguagesAndLoads) {
  const std::int64_t size = Finish(Assets().CalcNeedDownloadSizeAsync({"wood.png"}));
  EXPECT_GT(size, 0);
  EXPECT_EQ(Finish(Assets().CalcNeedDownloadSizeAsync({"wood"})), size);
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(Finish(Assets().LoadOnCurrentLanguageAsync<Texture>("wood"))->Width(), 8);
  EXPECT_TRUE(Finish(Assets().LoadOnCurrentLanguageAsync<Texture>("imgProfileDefault@2x")));

  const auto texture = Finish(Assets().LoadAssetAsync<Texture>("wood"));
  // A sprite made from the picture shares the texture that is loaded already.
  EXPECT_EQ(Finish(Assets().LoadAssetAsync<Sprite>("wood"))->Texture(), texture);
  // A picture asked for as a sound gives null in the asynchronous form, while the direct form
  // throws.
  EXPECT_EQ(Finish(Assets().LoadAssetAsync<AudioClip>("wood")), nullptr);
  EXPECT_THROW(Assets().LoadAsset<AudioClip>("wood"), AssetError);
}

TEST_F(RemoteThingsTest, TheOlderFormsCopeWithWhatIsNotOnTheDevice) {
  Town.Script().Always("*", CityScript::NoConnection());
  bool isRefused = false;
  // The callback is called on failure too, with null, so callers have to check what they get.
  Assets().LoadAsset<Thing>("Things/Bench",
                            [&](std::shared_ptr<Thing> thing) { isRefused = !thing; });
  EXPECT_SOON(*this, isRefused);
  ExpectFailures(1);
  Town.Script().Clear();
  // Only the direct load below may count. It has to throw at once and send no request, as waiting
  // for an answer would halt the frame.
  Town.Script().ForgetRequests();
  EXPECT_THROW(Assets().LoadAsset<Thing>("Things/Bench"), AssetError);
  EXPECT_EQ(Asked("bundle"), 0) << "no frame waits for the network";
  Finish(Assets().LoadAssetAsync<Thing>("Things/Bench"));
  EXPECT_TRUE(Assets().LoadAsset<Thing>("Things/Bench")->Instantiate()->FindChild("seat"));
}

}  // namespace
}  // namespace Zorvan
