/*
 * Sends a user back and forth between a room, a scene that stands and a scene forced to lie, and
 * checks that the desktop window comes back in the shape the user had chosen. GoTo makes the trip
 * and returns what Look reads, so a test can compare a whole journey with one string. The room is
 * entered before the window is made, and the tests then reshape that window.
 */
#include "app/core/scene/AreaControlSceneParams.h"
#include "tests/app/ui/global/GlobalUiTest.h"
#include "tests/support/DesktopWindow.h"

namespace Zorvan {
namespace {

struct LyingPlace : AreaControlSceneParams {
  bool LandscapeViewAllowed() const override { return true; }
  bool IsForceLandscapeScene() const override { return true; }
};

// Somebody at home, on a desktop.
class TurningTest : public GlobalUiTest {
 protected:
  void SetUp() override {
    GlobalUiTest::SetUp();
    Enter("MyRoom");
    Window.emplace(App());
  }
  // As it is from the first moment that one sees the place, and already while it loads.
  std::string GoTo(const std::string& scene, const SceneParamPtr& param = nullptr) {
    // Look is read twice, once under the cover and once on arrival. A window that turned only
    // after loading would give two different strings.
    SceneTransitionManager& way = *MainSystem::Instance()->SceneTransition;
    way.GoTo(scene, param);
    App().Until([&] { return way.IsGoingToScene(); }, "the cover");
    const std::string loading = Look();
    App().Until([&] { return !way.IsChangingScene(); }, scene);
    EXPECT_EQ(Look(), loading) << scene;
    return Look();
  }
  std::string Look() const {
    const SDL_Point size = Window->Size();
    // Orientation comes from Screen, not from comparing the sides, so a size that disagrees with
    // it shows up.
    return std::to_string(size.x) + "x" + std::to_string(size.y) +
           (Screen::Current().IsLandscape() ? " lies" : " stands");
  }

  std::optional<DesktopWindow> Window;
};

TEST_F(TurningTest, WhateverTurnsTheScreenTheUserHasItAgainAsBefore) {
  const struct {
    SDL_Point Window;
    bool IsTurned;
    const char* Look;
  } cases[] = {{{405, 720}, false, "405x720 stands"},
               {{405, 720}, true, "720x405 lies"},
               {{900, 600}, false, "900x600 lies"},
               {{900, 600}, true, "900x600 stands"}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Look);
    Window->Resize(test.Window);
    if (test.IsTurned) Use("ScreenRotateButton/button");
    EXPECT_EQ(Look(), test.Look);
    // The second round catches a shape that survives one trip but is lost on the next.
    for (int i = 0; i < 2; ++i) {
      GoTo("Elsewhere");
      EXPECT_FALSE(Screen::Current().IsLandscape());
      EXPECT_EQ(GoTo("MyRoom"), test.Look);
      GoTo("Live", std::make_shared<LyingPlace>());
      EXPECT_TRUE(Screen::Current().IsLandscape());
      EXPECT_EQ(GoTo("MyRoom"), test.Look);
    }
    // Asking for portrait must not override the user: the untouched 900x600 window still lies
    // afterwards.
    Ui().ForcePortrait();
    AwaitRest(App());
    EXPECT_EQ(Look(), test.Look);
  }
}

TEST_F(TurningTest, TheShapeThatTheUserGivesTheWindowMeanwhileCounts) {
  for (const SDL_Point before : {SDL_Point{900, 600}, SDL_Point{405, 720}}) {
    Window->Resize(before);
    GoTo("Live", std::make_shared<LyingPlace>());
    GoTo("MyRoom");
    GoTo("Elsewhere");
    // The sides are swapped away from the room: 900x600 becomes 600x900, and that newer shape must
    // win on return.
    Window->Resize({before.y, before.x});
    EXPECT_EQ(GoTo("MyRoom"), before.x > before.y ? "600x900 stands" : "720x405 lies");
  }
}

}  // namespace
}  // namespace Zorvan
