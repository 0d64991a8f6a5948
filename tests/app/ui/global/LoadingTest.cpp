/*
 * Sends the app into a slow scene and looks at the loading window while it is up. StartLoading
 * registers the scene, starts the transition and returns once the window shows, so a test can step
 * through the rest of the wait. WaitForControls then lets the change finish, after which the tests
 * check what was let go and where the player ended up.
 */
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"
#include "app/ui/loading/ExclusiveLoadingPanel.h"
#include "app/world/areas/AreaSceneParams.h"
#include "engine/core/Wait.h"
#include "engine/graphics/Sprite.h"
#include "tests/app/ui/global/GlobalUiTest.h"

namespace Zorvan {

namespace {

struct SlowScene : BareScene {
  // The wait holds the scene's start back, which leaves the window up long enough to be stepped
  // and read.
  Task<> InitializeAsync(SceneParamPtr, CancelToken token) override { return Delay(6, token); }
};

class LoadingTest : public GlobalUiTest {
 protected:
  void StartLoading(Box<MasterExclusiveLoading> screen = nullptr) {
    App().GetApp().Scenes().Register("Slow", [] { SceneObject::Create("Main")->Add<SlowScene>(); });
    SceneParamPtr area;
    // An area goes along only with a world's own screen; otherwise it stays null. FirstOrNone is
    // dereferenced at once, so the area table needs at least one record.
    if (screen) {
      area = std::make_shared<MasterAreaSceneParams>(
          *MasterDataManager::Current().Area->Data().FirstOrNone());
    }
    Transition().DownloadAreaAssets = nullptr;
    Transition().GoTo("Slow", area, {.ExclusiveLoading = screen});
    App().WaitFor("loadingWindow");
    App().Step(1);
  }
  static SceneTransitionManager& Transition() { return *MainSystem::Instance()->SceneTransition; }
  static MasterExclusiveLoading Hill() {
    return *MasterDataManager::Current().ExclusiveLoading->GetOpeningRecordByWorldId(2);
  }
};

TEST_F(LoadingTest, ATipShowsWithItsPictureOnlyWhenItIsAskedFor) {
  StartLoading();
  EXPECT_FALSE(App().Find("loadingTipsText"));
  Transition().SetTips(1);
  EXPECT_NE(App().TextOf("loadingTipsText"), "");
  App().WaitFor("loadingTipsImage");
  // An id that belongs to no tip takes the text away instead of leaving tip 1 standing.
  Transition().SetTips(987654);
  EXPECT_FALSE(App().Find("loadingTipsText"));
}

TEST_F(LoadingTest, AWorldsOwnScreenMovesWithTheProgressAndLetsGoOfItsPictures) {
  StartLoading(Hill());
  const Ref<Image> background = App().Find<Image>("backgroundImage");
  ASSERT_TRUE(background->GetSprite());
  // Narrower than high: the upright background was chosen.
  EXPECT_LT(background->GetSprite()->NativeSize().X, background->GetSprite()->NativeSize().Y);
  const Ref<RectTransform> performance = App().Find<RectTransform>("Performance");
  const float start = performance->AnchoredPosition().X;
  App().Step(1);
  EXPECT_GT(performance->AnchoredPosition().X, start);
  EXPECT_TRUE(App().Find("loadingProgressBar"));

  WaitForControls();
  // The performance object is gone, while the image component lives on without its sprite. It is
  // dereferenced here, so it has to outlive the screen.
  EXPECT_FALSE(performance || background->GetSprite());
}

TEST_F(LoadingTest, AScreenWithMissingPiecesStillLeadsThere) {
  MasterExclusiveLoading screen = Hill();
  screen.PerformanceAssetId = screen.LoadingAssetId = screen.PortraitBackgroundAssetId = "";
  StartLoading(screen);
  EXPECT_FALSE(App().Find("loadingProgressBar") ||
               App().Find<Image>("backgroundImage")->IsEnabled());
  WaitForControls();

  // Leaving first makes the second trip to Slow a real change of scene.
  Enter("Elsewhere");
  screen.PortraitBackgroundAssetId = "loading/nowhere.png";
  StartLoading(screen);
  WaitForControls();
  EXPECT_EQ(App().SceneName(), "Slow");
  // The picture that can't be found is reported once, and the scene is reached all the same.
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u);
}

}  // namespace

}  // namespace Zorvan
