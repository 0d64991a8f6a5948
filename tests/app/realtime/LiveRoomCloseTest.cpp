/*
 * A viewer stands in a live room while LiveRoomCloseListener follows the scripted answer of
 * "/area/liveRoom", and the tests check when she is led out and where she ends up. Each test
 * arrives first, sets the answer with SetInUse, starts the listener with Watch and, in most cases,
 * changes the answer afterwards. The order matters, because a room not in use when watching begins
 * is not watched.
 */
#include "app/api/ops/area/AreaApi.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/world/livers/LiveRoomCloseListener.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tour/MenuSteps.h"

namespace Zorvan {

namespace {

class LiveRoomCloseTest : public MeetingTest {
 protected:
  static constexpr std::int32_t Studio = 903;

  // The edit runs after Studio has been added, so a derived fixture can refer to it. Null means no
  // further changes.
  explicit LiveRoomCloseTest(void (*edit)(AllMasterdata&) = nullptr)
      : MeetingTest([edit](AllMasterdata& master) {
          AddPlace(master, Studio, EnumAreaType::CITY);
          if (edit) edit(master);
        }) {}

  // A room not in use is missing from the list altogether. The ownRoom argument changes the room's
  // id while it stays in use.
  void SetInUse(bool isInUse, const std::string& ownRoom = {}) {
    AreaLiveRoomResponse answer;
    if (isInUse) answer.LiveRooms.Add({.MasterAreaId = Studio, .LiverCustomRoomId = ownRoom});
    Town().Script().Always("/area/liveRoom", CityScript::Json(answer));
  }
  void Watch(Visitor& viewer) {
    SceneObject::Create("Listener")
        ->Add<LiveRoomCloseListener>()
        ->SetArea(PlayerDataManager::Current().CurrentArea());
    // The listener gets time to take in the first answer before a test changes it.
    viewer.Step(1);
  }
};

TEST_F(LiveRoomCloseTest, AViewerLeavesWhenTheMenuIsShutAndWithoutAnExitGoesHome) {
  Visitor& mio = Arrive({}, Studio);
  SetInUse(true);
  Watch(mio);
  mio.Tap(MenuButton);
  SetInUse(false);
  // The open menu holds the departure back, so she is still in Studio after Step(15) and leaves
  // only once it is shut.
  mio.Step(15);
  EXPECT_EQ(AreaOf(mio), Studio);
  GlobalUIManager::Current().CloseGlobalSideMenu();
  mio.WaitForText("配信エリアを退出しました");
  EXPECT_EQ(mio.SceneName(), "MyRoom");
}

TEST_F(LiveRoomCloseTest, WhoIsLeavingAlreadyGoesOnUndisturbed) {
  Visitor& mio = Arrive({}, Studio);
  SetInUse(true);
  Watch(mio);
  mio.Tap(MenuButton);
  SetInUse(false);
  mio.Step(15);

  SubscriptionBag bag;
  int changes = 0;
  // Counting starts while the departure is still waiting for the menu. No step lies between
  // shutting it and GoTo, so her own journey comes first, and a count of 1 shows that the listener
  // adds none.
  MainSystem::Instance()->SceneTransition->OnSceneChangeStarted.Subscribe(bag, [&] { ++changes; });
  GlobalUIManager::Current().CloseGlobalSideMenu();
  mio.GoTo(OtherPlace);
  mio.Step(5);
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(AreaOf(mio), OtherPlace);
  EXPECT_FALSE(mio.IsTextShown("配信エリアを退出しました"));
}

TEST_F(LiveRoomCloseTest, AViewerLeavesTheRoomThatThePerformersOwnHasReplaced) {
  Visitor& mio = Arrive({}, Studio);
  SetInUse(true);
  Watch(mio);
  // The room is still in use, but a different custom room id is enough to make her leave.
  SetInUse(true, "own room");
  mio.WaitForText("配信エリアを退出しました");
}

class LiveRoomExitTest : public LiveRoomCloseTest {
 protected:
  // Here the live room has an entrance area, OtherPlace, to which a viewer can be led out.
  LiveRoomExitTest()
      : LiveRoomCloseTest([](AllMasterdata& master) {
          master.MasterLiveRooms = {{.Id = 1,
                                     .LiveRoomAreaId = Studio,
                                     .LiveRoomOpenSpanGroupId = 1,
                                     .EntrancePortalAreaId = OtherPlace}};
          master.MasterLiveRoomOpenSpans = {
              {1, 1, {}, {}, DateTime(2099, 1, 1), DateTime(2099, 1, 1)}};
        }) {}
};

TEST_F(LiveRoomExitTest, WhoDeclinesTheDownloadOfWhatLiesOutsideGoesHome) {
  Visitor& mio = Arrive({}, Studio);
  SetInUse(true);
  Watch(mio);
  bool isAsked = false;
  MainSystem::Instance()->SceneTransition->DownloadAreaAssets = [&](const MasterArea& area,
                                                                    std::string, bool) -> Task<> {
    // This proves that the way out was tried first; MyRoom alone would also be the result without
    // any exit.
    isAsked = area.Id == OtherPlace;
    throw Canceled();
    // Never reached, but it makes the lambda a coroutine, so Canceled is delivered through the
    // Task and not thrown at the call.
    co_return;
  };
  SetInUse(false);
  mio.WaitForText("配信エリアを退出しました");
  EXPECT_TRUE(isAsked);
  EXPECT_EQ(mio.SceneName(), "MyRoom");
}

TEST_F(LiveRoomCloseTest, ARoomThatWasNotInUseIsNotWatched) {
  Visitor& mio = Arrive({}, Studio);
  SetInUse(false);
  Watch(mio);
  // As long a wait as in the menu test, so a departure would have had time to happen.
  mio.Step(15);
  EXPECT_EQ(AreaOf(mio), Studio);
}

}  // namespace

}  // namespace Zorvan
