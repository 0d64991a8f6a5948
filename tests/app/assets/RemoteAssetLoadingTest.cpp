#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/text/UserLanguage.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Text.h"
#include "tests/app/assets/AssetTownTest.h"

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
  Assets().ReleaseAsset("ui/star.txt");
}

TEST_F(RemoteAssetLoadingTest, UsersAtTheSameTimeShareOneDownload) {
  auto first = Assets().LoadAssetAsync<std::string>("ui/star.txt");
  auto second = Assets().LoadAssetAsync<std::string>("ui/star.txt");
  EXPECT_EQ(Finish(first), Finish(second));
  EXPECT_EQ(Asked(".bundle"), 1);
}

TEST_F(RemoteAssetLoadingTest, AFailedLoadIsTriedAgain) {
  Town.Script().Always("*", CityScript::NoConnection());
  EXPECT_THROW(Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt")), AssetError);
  Town.Script().Clear();
  EXPECT_EQ(*Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt")), "a star");
}

TEST_F(RemoteAssetLoadingTest, ALoadGoesOnWhenItsFirstUserLeaves) {
  Town.Script().Always("*", CityScript::Late(5));
  CancelSource leaving;
  auto first = Assets().LoadAssetAsync<std::string>("ui/star.txt", leaving.Token());
  auto second = Assets().LoadAssetAsync<std::string>("ui/star.txt");
  leaving.Cancel();
  EXPECT_THROW(Finish(first), Canceled);
  EXPECT_EQ(*Finish(second), "a star");
}

TEST_F(RemoteAssetLoadingTest, AnAssetCanBeUsedInACallbackOnly) {
  bool isCalled = false;
  std::weak_ptr<std::string> star;
  Assets().LoadAsset<std::string>(
      "ui/star.txt",
      [&](std::shared_ptr<std::string> asset) {
        isCalled = *asset == "a star";
        star = asset;
      },
      true);
  Step(1);
  EXPECT_TRUE(isCalled);
  EXPECT_FALSE(IsLoaded(star));
}

TEST_F(RemoteAssetLoadingTest, ALabelBringsAllItsAssets) {
  const auto texts = Finish(Assets().LoadAssetsAsync<std::string>("texts"));
  EXPECT_EQ(texts.size(), 4u);
}

TEST_F(RemoteAssetLoadingTest, TheEnglishVariantIsPreferredWhereThereIsOne) {
  const auto load = [this](const std::string& address) {
    return Finish(Assets().LoadOnCurrentLanguageAsync<std::string>(address));
  };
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
  EXPECT_EQ(Assets().RemoveDuplicateSegments("a--b-a"), "a-b");
}

TEST_F(RemoteAssetLoadingTest, ObjectsAreBuiltFromDownloadedTemplates) {
  SceneObject* parent = SceneObject::Create("parent");
  const Ref<SceneObject> notice = Finish(
      Assets().InstantiateAsync("View/Notice", TransformPoint({1, 2, 3}, Quaternion()), parent));
  EXPECT_EQ(notice->Parent(), parent);
  EXPECT_EQ(notice->Position(), (Vector3{1, 2, 3}));
  EXPECT_EQ(notice->GetInChildren<Text>()->GetText(), "Welcome");
  Assets().ReleaseInstance(notice);
  EXPECT_FALSE(notice);
  EXPECT_THROW(Finish(Assets().InstantiateAsync("View/Nothing")), AssetError);
}

TEST_F(RemoteAssetLoadingTest, AnObjectTakesItsAssetWithIt) {
  const std::weak_ptr<std::string> star =
      Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt"));
  SceneObject* user = SceneObject::Create("user");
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
  const auto second = Finish(Assets().LoadSceneAsync("Stage"));
  EXPECT_TRUE(first.IsSuccess);
  EXPECT_EQ(first.Instance, second.Instance);
  EXPECT_EQ(filled, 1);
  EXPECT_FALSE(Finish(Assets().LoadSceneAsync("Nowhere")).IsSuccess);

  Finish(Assets().UnloadScenesAsync({"Stage", "Nowhere"}));
  EXPECT_FALSE(GetApp().Scenes().IsLoaded("Stage"));
  Finish(Assets().LoadSceneAsync("Stage"));
  Finish(Assets().ClearAsync());
  EXPECT_FALSE(GetApp().Scenes().IsLoaded("Stage"));
}

}  // namespace
}  // namespace Zorvan
