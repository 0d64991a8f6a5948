#include <gmock/gmock.h>

#include "app/core/SceneMainBase.h"
#include "app/core/scene/GlobalUISetting.h"
#include "engine/core/Wait.h"
#include "tests/app/core/CoreTestBase.h"

namespace Zorvan {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* CancelSound = "se/0004_UI_Cancel.wav";

class BackKeyTest : public CoreTestBase {
 protected:
  BackKeyTest() {
    StartMainSystem();
    for (const char* name : {"A", "B"}) _app.Scenes().Register(name, [] {});
    Scenes().GoTo("A");
    Settle();
    TakeLog();
  }
  std::vector<std::string> PressBack() {
    for (const bool isDown : {true, false}) {
      Input::Current().FeedKey(Key::Escape, isDown);
      Step();
    }
    return TakeLog();
  }
  std::size_t Queue(const char* name, bool isScene = false) {
    const MainSystem::BackAction action([this, name] { _log.push_back(name); });
    Main().AddBackKeyEvent(action, isScene);
    return action.Hash();
  }
  MainSystem& Main() { return *MainSystem::Instance(); }
};

TEST_F(BackKeyTest, TheFirstTakerInTheOrderGetsTheKey) {
  Queue("first pop-up");
  Queue("second pop-up");
  _screens->Dialogs.IsUsing = true;
  _screens->HasMainViewToLeave = true;
  EXPECT_THAT(PressBack(), IsEmpty());
  _screens->HasMainViewToLeave = false;

  Main().IsBackKeyEventTmpAvoidance = true;
  EXPECT_THAT(PressBack(), ElementsAre(CancelSound));
  EXPECT_EQ(_screens->Dialogs.Presses, 1);
  EXPECT_EQ(_screens->Views.Presses, 0);
  Main().IsBackKeyEventTmpAvoidance = false;

  EXPECT_THAT(PressBack(), ElementsAre("first pop-up"));
  EXPECT_THAT(PressBack(), ElementsAre("second pop-up"));
  _screens->Dialogs.IsUsing = false;
  EXPECT_THAT(PressBack(), IsEmpty());
  EXPECT_EQ(_screens->GlobalUi.Presses, 1);
}

TEST_F(BackKeyTest, SceneActionsWaitUntilThereIsASceneToGoBackTo) {
  Queue("leave the editor", true);
  _screens->Dialogs.IsUsing = true;
  EXPECT_THAT(PressBack(), IsEmpty());
  Scenes().GoTo("B");
  Settle();
  TakeLog();
  EXPECT_THAT(PressBack(), ElementsAre("leave the editor"));
}

TEST_F(BackKeyTest, TheKeyRestsWhileItIsStoppedDisabledOrASceneChanges) {
  Queue("pop-up");
  Main().StopBackKeyEvent = true;
  EXPECT_THAT(PressBack(), IsEmpty());
  Main().StopBackKeyEvent = false;
  Main().IsNowOpenCloseAnimation = true;
  EXPECT_THAT(PressBack(), IsEmpty());
  Main().IsNowOpenCloseAnimation = false;
  Main().EnableAndroidBackKey = false;
  EXPECT_THAT(PressBack(), ElementsAre(CancelSound));
  Main().EnableAndroidBackKey = true;

  struct SlowScene : SceneMainBase {
    Task<> InitializeAsync(SceneParamPtr, CancelToken token) override { return Delay(9, token); }
    std::optional<GlobalUISetting> GetGlobalUISetting() override { return std::nullopt; }
  };
  _app.Scenes().Register("Slow", [] { SceneObject::Create("main")->Add<SlowScene>(); });
  Scenes().GoTo("Slow");
  Settle();
  TakeLog();
  EXPECT_TRUE(Scenes().IsGoingToScene());
  EXPECT_THAT(PressBack(), IsEmpty());
  Settle();
  Settle();
  EXPECT_THAT(PressBack(), ElementsAre("pop-up"));
}

TEST_F(BackKeyTest, ActionsAreRemovedByTheirHash) {
  Queue("first");
  const MainSystem::BackAction twice([this] { _log.push_back("twice"); });
  Main().AddBackKeyEvent(twice);
  Main().AddBackKeyEvent(twice);
  Queue("last");
  Main().RemoveBackKeyHash(twice.Hash());
  EXPECT_THAT(PressBack(), ElementsAre("first"));
  EXPECT_THAT(PressBack(), ElementsAre("last"));
  EXPECT_THAT(PressBack(), IsEmpty());
}

}  // namespace
}  // namespace Zorvan
