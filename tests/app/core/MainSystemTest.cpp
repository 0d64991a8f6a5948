/*
 * Checks what the main system does on its own: heartbeats, links that open the app, the start of
 * its managers, and the way a press of the back key is handed out. The first tests start it with
 * just the parts they need. The back key tests use the recorded screens and begin in scene "A"
 * with an empty log, so what a press leaves in the log is its whole visible effect. Queued
 * actions, covers and handles compete for the key, and the tests settle who comes first.
 */
#include <gmock/gmock.h>

#include "app/core/SceneMainBase.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/MasterDataManager.h"
#include "engine/core/Wait.h"
#include "engine/device/DeviceBrowser.h"
#include "tests/app/api/client/ClientFixture.h"
#include "tests/app/core/CoreTestBase.h"

namespace Zorvan {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* CancelSound = "se/0004_UI_Cancel.wav";

class MainSystemTest : public ClientFixture {
 protected:
  // Gives the client an answer to work with, so a heartbeat can complete without a server.
  MainSystemTest() { Serve(R"({"responseCode":"0"})"); }
};

TEST_F(MainSystemTest, EachReturnToTheAppSendsOneHeartbeat) {
  Startup::StartUp([this](MainSystem& main) { main.NetworkClient = Client; });
  // Runs twice to show that a heartbeat belongs to each return. The count must not move on
  // pausing, hence the comparison with one less.
  for (const std::size_t heartbeats : {1, 2}) {
    GetApp().SetPaused(true);
    EXPECT_TRUE(MainSystem::Instance()->PauseStatus());
    EXPECT_EQ(Requests.size(), heartbeats - 1);
    GetApp().SetPaused(false);
    EXPECT_FALSE(MainSystem::Instance()->PauseStatus());
    StepUntil([&] { return Requests.size() == heartbeats; });
    EXPECT_EQ(Requests.back().Url, "https://api/user/heartbeat");
  }
}

TEST_F(MainSystemTest, TheLinkThatOpenedTheAppWaitsForTheMasterData) {
  // The link comes in before there is a main system, so it has to be kept until something can open
  // it.
  Phone.Links->Activate("kelmor://event?id=3");
  std::vector<std::string> opened;
  Startup::StartUp([&](MainSystem& main) {
    main.MasterData =
        std::make_unique<MasterDataManager>([](CancelToken) -> Task<SystemMasterdataGetResponse> {
          co_return SystemMasterdataGetResponse{.Data = AllMasterdata()};
        });
    main.OpenDeepLink = [&](const std::string& url) { opened.push_back(url); };
  });
  Step(1);
  EXPECT_THAT(opened, IsEmpty());
  MasterDataManager::Current().InitAsync().Forget();
  // Follows the load without a frame in between. The link must still be opened, and just once.
  MasterDataManager::Current().Invalidate();
  Step(1);
  EXPECT_THAT(opened, ElementsAre("kelmor://event?id=3"));
}

TEST_F(MainSystemTest, ManagersFindThePlayersDataAndThoseBeforeThem) {
  struct Manager : Component {
    explicit Manager(std::vector<std::string>* log) : Log(log) {}
    void OnCreate() override {
      const Ref<MainSystem> main = MainSystem::Instance();
      Log->push_back(main->PlayerData && main->SceneTransition ? "created" : "too early");
    }
    std::vector<std::string>* Log;
  };
  std::vector<std::string> log;
  const auto fill = [&](MainSystem& main) {
    // Added before the transition manager on purpose. The log still says "created", so OnCreate
    // runs after the whole fill function, when all parts are in place.
    main.Owner()->Add<Manager>(&log);
    main.SceneTransition = main.Owner()->Add<SceneTransitionManager>();
  };
  Startup::StartUp(fill);
  EXPECT_THAT(log, ElementsAre("created"));

  const Ref<MainSystem> first = MainSystem::Instance();
  const Ref<SceneObject> second = SceneObject::Create("second");
  // A second main system removes the object it was added to and leaves the first in charge. The
  // Ref turns empty with its object, which makes the check below possible.
  second->Add<MainSystem>();
  EXPECT_FALSE(second);
  EXPECT_EQ(MainSystem::Instance(), first);
}

class BackKeyTest : public CoreTestBase {
 protected:
  BackKeyTest() {
    StartMainSystem();
    for (const char* name : {"A", "B"}) LoadedScenes().Register(name, [] {});
    Scenes().GoTo("A");
    Settle();
    // Drops what the scene change logged, so later checks see the key's effects alone.
    TakeLog();
  }
  std::vector<std::string> LogOfBack() {
    PressBack();
    return TakeLog();
  }
  std::size_t Queue(const char* name, bool isScene = false) {
    // The lambda keeps the bare pointer, so the name must outlive the queued action. String
    // literals do.
    const MainSystem::BackAction action([this, name] { _log.push_back(name); });
    Main().AddBackKeyEvent(action, isScene);
    return action.Hash();
  }
};

TEST_F(BackKeyTest, TheFirstTakerInTheOrderGetsTheKey) {
  Queue("first pop-up");
  Queue("second pop-up");
  _screens->Dialogs.IsUsing = true;
  _screens->HasMainViewToLeave = true;
  // Leaving the main view takes the whole press: no action runs, no sound plays, and the dialogs
  // are not asked, as their count of 1 after the next press shows.
  EXPECT_THAT(LogOfBack(), IsEmpty());
  _screens->HasMainViewToLeave = false;

  // Skips the queue without emptying it, so the press goes on to the handles. The dialogs take it
  // with the cancel sound and the views are never asked.
  Main().IsBackKeyEventTmpAvoidance = true;
  EXPECT_THAT(LogOfBack(), ElementsAre(CancelSound));
  EXPECT_EQ(_screens->Dialogs.Presses, 1);
  EXPECT_EQ(_screens->Views.Presses, 0);
  Main().IsBackKeyEventTmpAvoidance = false;

  // The queue comes before the handles, although the dialogs still want the key. It runs oldest
  // first, one action for each press.
  EXPECT_THAT(LogOfBack(), ElementsAre("first pop-up"));
  EXPECT_THAT(LogOfBack(), ElementsAre("second pop-up"));
  _screens->Dialogs.IsUsing = false;
  EXPECT_THAT(LogOfBack(), IsEmpty());
  // With the queue empty and no taker, the press passes through to the last handle and makes no
  // sound.
  EXPECT_EQ(_screens->GlobalUi.Presses, 1);
}

TEST_F(BackKeyTest, SceneActionsWaitUntilThereIsASceneToGoBackTo) {
  Queue("leave the editor", true);
  _screens->Dialogs.IsUsing = true;
  // "A" is the first scene, so the action has to wait. It also holds the press back from the
  // dialogs, which would otherwise have played the cancel sound.
  EXPECT_THAT(LogOfBack(), IsEmpty());
  Scenes().GoTo("B");
  Settle();
  TakeLog();
  EXPECT_THAT(LogOfBack(), ElementsAre("leave the editor"));
}

TEST_F(BackKeyTest, TheKeyRestsWhileItIsStoppedDisabledOrASceneChanges) {
  Queue("pop-up");
  Main().StopBackKeyEvent = true;
  EXPECT_THAT(LogOfBack(), IsEmpty());
  Main().StopBackKeyEvent = false;
  Main().IsNowOpenCloseAnimation = true;
  EXPECT_THAT(LogOfBack(), IsEmpty());
  Main().IsNowOpenCloseAnimation = false;
  Main().EnableAndroidBackKey = false;
  // With the key disabled a press gives just the sound. The queued action is not used up, as the
  // end of the test shows.
  EXPECT_THAT(LogOfBack(), ElementsAre(CancelSound));
  Main().EnableAndroidBackKey = true;

  struct SlowScene : SceneMainBase {
    // Takes 9, longer than the 6 that Settle() waits, so the scene change is still running at the
    // checks below.
    Task<> InitializeAsync(SceneParamPtr, CancelToken token) override { return Delay(9, token); }
    std::optional<GlobalUISetting> GetGlobalUISetting() override { return std::nullopt; }
  };
  LoadedScenes().Register("Slow", [] { SceneObject::Create("main")->Add<SlowScene>(); });
  Scenes().GoTo("Slow");
  Settle();
  TakeLog();
  EXPECT_TRUE(Scenes().IsGoingToScene());
  EXPECT_THAT(LogOfBack(), IsEmpty());
  while (Scenes().IsGoingToScene()) Step();
  // The transition already counts as finished here, but the cover is still fading, and the key has
  // to rest until it is gone.
  EXPECT_THAT(LogOfBack(), IsEmpty()) << "while the cover goes";
  Settle();
  EXPECT_THAT(LogOfBack(), ElementsAre("pop-up"));
}

TEST_F(BackKeyTest, WhatLiesOverTheScreenHasTheKeyForAsLongAsItShows) {
  struct Cover : Component {
    void OnBackKey() { ++Presses; }
    int Presses = 0;
  };
  const auto show = [this](const char* name) {
    auto* cover = SceneObject::Create(name)->Add<Cover>();
    Main().AddBackKeyCover(cover, &Cover::OnBackKey);
    return cover;
  };
  Queue("pop-up");
  const Ref<Cover> first = show("first"), second = show("second");
  // The cover added last has the key. Unlike a queued action it is not used up by a press, so it
  // counts both.
  for (const int presses : {1, 2}) {
    EXPECT_THAT(LogOfBack(), IsEmpty());
    EXPECT_EQ(second->Presses, presses);
  }
  // A hidden cover is passed over without being removed, and the one beneath it gets the press.
  second->SetActive(false);
  LogOfBack();
  EXPECT_EQ(first->Presses, 1);
  second->SetActive(true);
  // A destroyed cover needs no call to RemoveBackKeyCover(): the next press goes to the first one.
  Destroy(second->Owner());
  LogOfBack();
  EXPECT_EQ(first->Presses, 2);
  Main().RemoveBackKeyCover(first.Get());
  // The action queued at the beginning has waited beneath the covers the whole time.
  EXPECT_THAT(LogOfBack(), ElementsAre("pop-up"));
}

TEST_F(BackKeyTest, ActionsAreRemovedByTheirHash) {
  Queue("first");
  const MainSystem::BackAction twice([this] { _log.push_back("twice"); });
  Main().AddBackKeyEvent(twice);
  Main().AddBackKeyEvent(twice);
  Queue("last");
  // Both entries have the same hash and go with one call, while the actions around them keep their
  // order.
  Main().RemoveBackKeyHash(twice.Hash());
  EXPECT_THAT(LogOfBack(), ElementsAre("first"));
  EXPECT_THAT(LogOfBack(), ElementsAre("last"));
  EXPECT_THAT(LogOfBack(), IsEmpty());
}

}  // namespace
}  // namespace Zorvan
