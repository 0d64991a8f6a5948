/*
 * Runs real area scenes through the scene transition manager, with recorded sessions in place of
 * shared ones, and looks at what entering and leaving does. Each test starts in an empty "Title"
 * scene, and GoTo() steps long enough for a change to finish unless something holds it up. A
 * scene's parameters carry its area. The checks then compare the active scene, the player's
 * current area, the screen settings and the join and leave calls in the session log.
 */
#include <gmock/gmock.h>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/areas/BackstageScene.h"
#include "app/core/areas/IndoorOfflineScene.h"
#include "app/core/areas/IndoorScene.h"
#include "app/core/areas/MeetAndGreetScene.h"
#include "app/core/areas/RoofScene.h"
#include "app/core/areas/WaitingRoomScene.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/loading/LoadingPanel.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceScreen.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Screen.h"
#include "tests/support/ScreenTest.h"

namespace Zorvan {

// Only its being there counts in these scenes.
class LiverCustomRoomDetail {};

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Stands in for the session service. Tests choose the result through Answer and can make a join
// wait for a dialog through Asks.
struct RecordedSessions : IAreaSessions {
  Task<TaskCompletionStatus> JoinAsync(AreaSession session, CancelToken) override {
    // The attempt is logged before its result is known, so a refused join still leaves one entry.
    Log.push_back("join " + session.Name + " in " + session.Lobby);
    // The button chosen in the dialog is not looked at: the join resumes when the dialog closes
    // and returns Answer in either case.
    if (Asks)
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Message = "再接続しますか？"}, {.IsPriority = true});
    co_return Answer;
  }
  Task<> LeaveAsync(CancelToken) override {
    Log.push_back("leave");
    co_return;
  }

  bool Asks = false;
  TaskCompletionStatus Answer = TaskCompletionStatus::Succeed;
  std::vector<std::string> Log;
};

class AreaSceneTest : public ScreenTest {
 protected:
  AreaSceneTest() {
    // The sessions and the loading panel have to be in place before the first GoTo, which the
    // constructor itself makes for "Title".
    IAreaSessions::Current() = &_sessions;
    MainSystem& main = *MainSystem::Instance();
    main.RemoteAssets = std::make_unique<RemoteAssetManager>();
    SceneObject* canvas = Canvas::Create("loading", UiLayers::SceneFade, main.Owner())->Owner();
    main.SceneTransition = main.Owner()->Add<SceneTransitionManager>();
    main.SceneTransition->SetLoadingPanels(Template::Instantiate<LoadingPanel>(canvas));
    // The title builds nothing, so going there shows what an area scene undoes when it is left.
    GetApp().Scenes().Register("Title", [] {});
    GoTo("Title");
  }

  void GoTo(const char* scene, SceneParamPtr param = nullptr) {
    MainSystem::Instance()->SceneTransition->GoTo(scene, param);
    Step(6);
  }
  std::string Shown() { return GetApp().Scenes().Active()->Name(); }
  // Empties the log, so each check sees just the calls since the last one.
  std::vector<std::string> TakeLog() { return std::exchange(_sessions.Log, {}); }
  static MasterArea Area(int id) {
    MasterArea area;
    area.Id = id;
    area.UiCameraAllowed = true;
    return area;
  }

  RecordedSessions _sessions;
};

TEST_F(AreaSceneTest, EachSceneSharesItsAreaAndLeavesIt) {
  const TransformPoint here;
  // One row for each scene: its name, parameters, expected join entry and expected control flags.
  // A null Session marks a scene that must neither join nor leave. The id 5'000'000'000 is larger
  // than a 32-bit integer can hold (at most 4'294'967'295), so the row fails if the id is narrowed
  // on its way into the session name.
  const struct {
    const char* Scene;
    SceneParamPtr Param;
    const char* Session;
    int Controls;
  } cases[] = {{"Indoor", std::make_shared<IndoorScene::SceneParams>(Area(12), here),
                "join SESSION_PUBLIC_MASTER_AREA_12 in public_area_lobby", 3071},
               {"Roof", std::make_shared<RoofScene::SceneParams>(Area(13), here),
                "join SESSION_PUBLIC_MASTER_AREA_13 in public_area_lobby", 3071},
               {"WaitingRoom", std::make_shared<WaitingRoomScene::SceneParams>(Area(14), here, 5),
                "join SESSION_PRIVATE_MEEGREE_WAITING_ID5 in meegree_lobby", 3071},
               {"MeetAndGreet",
                std::make_shared<MeetAndGreetScene::SceneParams>(Area(15), here, 5'000'000'000),
                "join SESSION_PRIVATE_MEEGREE_GREETING_ID5000000000 in meegree_lobby", 3071},
               {"IndoorOffline", std::make_shared<IndoorOfflineScene::SceneParams>(Area(16), here),
                nullptr, 2603},
               {"Backstage", std::make_shared<BackstageScene::SceneParams>(Area(17)), nullptr, 8}};
  for (const auto& test : cases) {
    GoTo(test.Scene, test.Param);
    ASSERT_EQ(Shown(), test.Scene);
    // Looking up the shared base class lets one loop body read the area and the settings of all
    // six scenes.
    auto* scene = GetApp().Scenes().FindFirst<MasterAreaControlSceneBase>();
    EXPECT_EQ(MainSystem::Instance()->PlayerData->CurrentAreaId(), scene->AreaRecord().Id);
    EXPECT_EQ(static_cast<int>(scene->GetGlobalUISetting()->Control), test.Controls) << test.Scene;
    EXPECT_EQ(Platform::Current().Device().Screen->SleepTimeout(), -1);
    // Going back to the title between rows makes each row begin from the same state and completes
    // the log with its "leave".
    GoTo("Title");
    EXPECT_EQ(MainSystem::Instance()->PlayerData->CurrentAreaId(), 0);
    // The sleep timeout was -1 inside the area, so this shows that leaving changes it and doesn't
    // let it stay for the next scene.
    EXPECT_EQ(Platform::Current().Device().Screen->SleepTimeout(), -2);
    if (test.Session) {
      EXPECT_THAT(TakeLog(), ElementsAre(test.Session, "leave"));
    } else {
      EXPECT_THAT(TakeLog(), IsEmpty());
    }
  }
}

TEST_F(AreaSceneTest, WhoCannotJoinOrBringsOtherParametersStaysOutside) {
  // These parameters belong to another scene type, so the change is given up and the title stays.
  GoTo("Roof", std::make_shared<BackstageScene::SceneParams>(Area(1)));
  EXPECT_EQ(Shown(), "Title");
  _sessions.Answer = TaskCompletionStatus::Timeout;
  GoTo("Roof", std::make_shared<RoofScene::SceneParams>(Area(1), TransformPoint()));
  EXPECT_EQ(Shown(), "Title");
  // An area that could not be joined must not remain as the player's current area.
  EXPECT_EQ(MainSystem::Instance()->PlayerData->CurrentAreaId(), 0);
  // The single entry is the join that timed out. The change with the wrong parameters never got as
  // far as joining, and a failed join is not followed by "leave".
  EXPECT_EQ(TakeLog().size(), 1u);
  ExpectFailures(1);
}

TEST_F(AreaSceneTest, QuestionsAreSeenWhileTheSceneLoads) {
  _sessions.Asks = true;
  GoTo("Roof", std::make_shared<RoofScene::SceneParams>(Area(1), TransformPoint()));
  // GoTo has already stepped through the time a change normally needs. The transition is still
  // open because the join waits for the dialog's answer.
  EXPECT_TRUE(MainSystem::Instance()->SceneTransition->IsGoingToScene());
  // Pressing the button works just when the dialog can be reached while the loading panel is up,
  // which is the point of the test.
  Press("okButton");
  Step(6);
  EXPECT_FALSE(MainSystem::Instance()->SceneTransition->LoadingWindowActive());
}

TEST_F(AreaSceneTest, TheScreenLiesAsTheAreaWantsIt) {
  // The area's type alone differs from the other Backstage cases, so the landscape screen comes
  // from the area and not from the scene.
  MasterArea area = Area(1);
  area.Type = EnumAreaType::KARAOKE_ROOM;
  GoTo("Backstage", std::make_shared<BackstageScene::SceneParams>(area));
  EXPECT_TRUE(Screen::Current().IsLandscape());
  GoTo("Title");
  EXPECT_FALSE(Screen::Current().IsLandscape());
}

TEST_F(AreaSceneTest, APerformersRoomHasAWayOut) {
  GoTo("Backstage", std::make_shared<BackstageScene::SceneParams>(Area(1)));
  GoTo("Indoor", std::make_shared<IndoorScene::SceneParams>(Area(2), TransformPoint()));
  // Without a LiverCustomRoomDetail in its parameters the same scene has no exit button.
  EXPECT_EQ(Find("exitButton"), nullptr);
  GoTo("Indoor", std::make_shared<IndoorScene::SceneParams>(
                     Area(2), TransformPoint(), std::make_shared<LiverCustomRoomDetail>()));
  Press("exitButton");
  Step(1);
  // Cancelling keeps the player in the room, and the button must work again afterwards.
  Press("cancelButton");
  Step(1);
  Press("exitButton");
  Step(1);
  Press("okButton");
  Step(6);
  // The scene entered just before this one was the Indoor without a detail, yet the exit leads to
  // Backstage.
  EXPECT_EQ(Shown(), "Backstage");
  EXPECT_EQ(Find("exitButton"), nullptr);
}

}  // namespace
}  // namespace Zorvan
