/*
 * Sends visitors through the area scenes and checks what they find there: session, controls,
 * speed, music, camera, notices and ways out. AddPlaces extends the master data with areas that
 * are slow, closing, closed, broken or too small for two, and the tests refer to them by id. Go
 * enters a scene directly with given parameters, while a visitor's GoTo takes a spawn point. Much
 * of the state is read from the running app's singletons, so a test with two visitors has to mind
 * whose app it is in.
 */
#include <gmock/gmock.h>

#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/scene/ViewTransitionShield.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/room/data/LiverCustomRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/startup/unused/DebugOptions.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/SignedIn.h"
#include "app/world/areas/scenes/BackstageScene.h"
#include "app/world/areas/scenes/CityScene.h"
#include "app/world/areas/scenes/IndoorOfflineScene.h"
#include "app/world/areas/scenes/IndoorScene.h"
#include "app/world/areas/scenes/MeetAndGreetScene.h"
#include "app/world/areas/scenes/RoofScene.h"
#include "app/world/areas/scenes/WaitingRoomScene.h"
#include "app/world/portals/presenters/AreaPortalPresenter.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/relay/Relay.h"
#include "engine/audio/AudioSource.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/input/Input.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/scene/Thing.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/voice/VoiceSpeaker.h"
#include "engine/window/Screen.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {

namespace {

using enum EnumAreaType;
using testing::ElementsAre;

// Each number is the id of an area and of its spawn point alike: Area(Slow) and GoTo(Slow) both
// take 901.
constexpr std::int32_t Slow = 901, Closing = 902, ClosedForGood = 903, Broken = 904, Booth = 905;

class AreaSceneTest : public PlaceTest {
 protected:
  AreaSceneTest() : PlaceTest(AddPlaces) {}

  static void AddPlaces(AllMasterdata& master) {
    // The references are used before the next AddPlace, since adding a record may move the earlier
    // ones.
    MasterArea& slow = AddPlace(master, Slow, ROOF);
    // In thousandths of a metre per second: 1000 is later measured as 1 metre in a second.
    slow.RunningSpeed = 1000;
    slow.BgmGroupId = 2;
    slow.UiCameraAllowed = slow.LandscapeViewAllowed = false;
    MasterArea& closing = AddPlace(master, Closing, ROOF);
    closing.CloseAt = DateTime(2026, 4, 3);
    closing.ForcedExitSpawnPointId = TestPlace;
    MasterArea& closed = AddPlace(master, ClosedForGood, ROOF);
    closed.CloseAt = DateTime(2026, 1, 1);
    // With no exit to go to, visitors of this area end up in MyRoom, whereas Closing sends them to
    // TestPlace.
    closed.ForcedExitSpawnPointId = std::nullopt;
    AddPlace(master, Broken, ROOF);
    // Changes the last asset in the list, so it has to follow directly after the AddPlace for
    // Broken.
    master.MasterAreaAssets.Edit().back().AssetId = "area/nowhere.scene";
    MasterArea& booth = AddPlace(master, Booth, INDOOR);
    booth.IsSingleInstance = true;
    // One seat in one instance: as soon as somebody else sits in it, a visitor who lost the
    // connection cannot come back.
    booth.ParticipaintLimit = 1;
    master.MasterMeegrees.Add({.Id = 5, .AreaId = TestPlace, .WaitingAreaId = TestPlace});
    // The id does not fit into 32 bits, so a session name built from a shortened one would not
    // match the expected name.
    master.MasterMeegreeSections.Add({.Id = 5'000'000'000,
                                      .MeegreeId = 5,
                                      .BeginsAt = DateTime(2026, 1, 1),
                                      .EndsAt = DateTime(2099, 1, 1)});
    // The way out of the booth is a copy of the first portal with its own id and group, leading to
    // Slow.
    master.MasterAreaPortals.Add(master.MasterAreaPortals[0]);
    MasterAreaPortal& door = master.MasterAreaPortals.Edit().back();
    door.Id = door.GroupId = Booth;
    door.SpawnPointId = Slow;
  }

  static Box<MasterArea> Area(std::int32_t id) {
    return *MasterDataManager::Current().Area->GetRecordById(id);
  }
  static void Go(Visitor& visitor, const char* scene, SceneParamPtr param = nullptr) {
    MainSystem::Instance()->SceneTransition->GoTo(scene, param,
                                                  {.NeedConfirmAssetDownload = false});
    visitor.WaitForArrival();
  }
  static Task<> Decline(const MasterArea&, std::string, bool) {
    throw Canceled();
    // Never reached, but it makes this a coroutine, so Canceled comes out when the task is awaited
    // and not at the call itself.
    co_return;
  }
  static std::int32_t AreaId() { return PlayerDataManager::Current().CurrentAreaId(); }
  static int Controls() {
    return static_cast<int>(GlobalUIManager::Current().CurrentControlType());
  }
  static Vector3 CameraPlace() { return Camera::Main()->Owner()->Position(); }
  static float MetresInASecond(Visitor& visitor) {
    // The key is held for half a second before the measuring starts, so getting up to speed does
    // not count. The result is the straight distance, which a wall or a turn makes shorter, and
    // the two frames at the end let the release take effect.
    Input::Current().FeedKey(Key::W, true);
    visitor.Step(0.5);
    const Vector3 from = visitor.Position();
    visitor.Step(1);
    Input::Current().FeedKey(Key::W, false);
    const float metres = (visitor.Position() - from).Length();
    visitor.Frames(2);
    return metres;
  }
  static std::vector<std::string> TakeAreaEvents() {
    std::vector<std::string> names;
    // Empties the log while reading it, so a second call returns what has happened since the
    // first.
    for (const auto& event : std::exchange(Platform::Current().Device().Analytics->Events, {})) {
      if (event.Name.starts_with("area_")) names.push_back(event.Name);
    }
    return names;
  }
};

TEST_F(AreaSceneTest, EachSceneBuildsItsAreaJoinsItsSessionAndLeavesNothingBehind) {
  Visitor& mio = Out.SignIn();
  mio.GetApp().Scenes().Register("Nowhere", [] {});
  const TransformPoint at({4, 0, -3}, {});
  const auto area = Area(TestPlace);
  // These are bit sets: 3071 has the lower twelve bits except 1024, so Shared is 4095. City lacks
  // 16 of these.
  constexpr int Shared = 3071 | 1024;
  const struct {
    const char* Scene;
    SceneParamPtr Param;
    // A pattern for the whole name: ".+" accepts any session, while an empty one demands that
    // there is none.
    const char* Session;
    int Controls;
  } cases[] = {
      {"City", std::make_shared<CityScene::SceneParams>(area, at), ".+", 3055 | 1024},
      {"Indoor", std::make_shared<IndoorScene::SceneParams>(area, at), ".+", Shared},
      {"Roof", std::make_shared<RoofScene::SceneParams>(area, at), ".+", Shared},
      {"WaitingRoom", std::make_shared<WaitingRoomScene::SceneParams>(area, at, 5),
       "SESSION_PRIVATE_MEEGREE_WAITING_ID5", Shared},
      {"MeetAndGreet", std::make_shared<MeetAndGreetScene::SceneParams>(area, at, 5'000'000'000),
       "SESSION_PRIVATE_MEEGREE_GREETING_ID5000000000", Shared},
      {"IndoorOffline", std::make_shared<IndoorOfflineScene::SceneParams>(area, at), "",
       2603 | 1024},
      {"Backstage", std::make_shared<BackstageScene::SceneParams>(area), "", 8 | 1024}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Scene);
    Go(mio, test.Scene, test.Param);
    ASSERT_EQ(mio.SceneName(), test.Scene);
    EXPECT_EQ(AreaId(), TestPlace);
    EXPECT_EQ(Controls(), test.Controls);
    EXPECT_EQ(Platform::Current().Device().Screen->SleepTimeout(), -1);
    const std::string session = LiveSessionManager::Instance()->SessionName();
    EXPECT_THAT(session, testing::MatchesRegex(test.Session));
    // Backstage gets no place to stand in its parameters. The std::string makes this compare the
    // text and not two pointers.
    if (test.Scene != std::string("Backstage")) {
      EXPECT_LT((mio.Position() - at.Position).Length(), 0.2f);
      EXPECT_NEAR(MetresInASecond(mio), 5, 0.1);
    }

    // Leaving for an empty scene shows what the area fails to clean up, and lets the next case
    // start without a session.
    Go(mio, "Nowhere");
    EXPECT_EQ(AreaId(), 0);
    EXPECT_EQ(Platform::Current().Device().Screen->SleepTimeout(), -2);
    EXPECT_FALSE(LiveSessionManager::Instance()->IsAlreadyJoinedSession());
    EXPECT_FALSE(mio.Player());
  }
}

TEST_F(AreaSceneTest, NobodyWaitsForAFadeBehindTheCoverOfAJourney) {
  Visitor& mio = Out.SignIn();
  const Ref<CanvasGroup> shield =
      mio.GetApp().Scenes().FindFirst<ViewTransitionShield>(true)->Group;
  // Shared, because the frame callback holds it by value and may still run after this function has
  // returned. One frame with an active shield is enough to set it for good.
  const auto hasFaded = std::make_shared<bool>();
  mio.GetApp().OnPhase(FramePhase::EndOfFrame,
                       [=] { *hasFaded |= shield && shield->Owner()->IsActive(); });
  mio.GoTo(TestPlace);
  EXPECT_FALSE(*hasFaded);
}

TEST_F(AreaSceneTest, TheAreaSetsSpeedMusicControlsAndHowTheScreenLies) {
  Visitor& mio = Arrive();
  // Turned to landscape first, so the upright screen after the arrival is the area's doing.
  mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
  mio.GoTo(Slow);
  EXPECT_FALSE(Screen::Current().IsLandscape());
  // Compared with Shared, 1024 and 8 are missing, as this area allows neither the UI camera nor
  // landscape.
  EXPECT_EQ(Controls(), 3071 & ~8);
  EXPECT_EQ(SoundManager::Current().Bgm().CurrentKey(), "Riverside");
  EXPECT_NEAR(MetresInASecond(mio), 1, 0.05);

  // Given in metres per second, unlike the master data, and it replaces the area's own speed.
  DebugOptions{.RunningSpeed = 3}.SetCharacterSpeed();
  EXPECT_NEAR(MetresInASecond(mio), 3, 0.1);
}

TEST_F(AreaSceneTest, WhatCannotBeEnteredLeadsBack) {
  Visitor& mio = Arrive();
  EXPECT_THROW(mio.GoTo(Broken), DriveError);
  EXPECT_THAT(std::exchange(mio.Failures, {}), ElementsAre(testing::HasSubstr("nowhere.scene")));
  EXPECT_EQ(AreaId(), TestPlace);
  // Being led back is not enough: the visitor must also be able to walk again at the usual speed.
  EXPECT_NEAR(MetresInASecond(mio), 5, 0.1);

  // Roof cannot use parameters made for Backstage. The visitor stays in TestPlace, although the
  // parameters name Slow.
  Go(mio, "Roof", std::make_shared<BackstageScene::SceneParams>(Area(Slow)));
  EXPECT_EQ(AreaId(), TestPlace);
  EXPECT_THAT(std::exchange(mio.Failures, {}), ElementsAre("these are no parameters of Roof"));
}

TEST_F(AreaSceneTest, WhoCallsOffTheWayOutOfTheirOwnRoomCanStillLeave) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const auto rooms = RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
  yuna.Await([&] { return rooms->InitializeAsync(); });
  const auto room = yuna.Await([&] { return rooms->GetRoomDataAsync(rooms->ActiveRoomId); });
  Go(yuna, "Indoor",
     std::make_shared<IndoorScene::SceneParams>(Area(Booth), TransformPoint(), room));

  // Both rounds go through the exit and its confirmation up to the question about the download.
  // The first refuses and the second agrees, which works only if the refusal has left the exit
  // usable.
  for (const char* answer : {"cancelButton", "okButton"}) {
    yuna.Tap("exitButton");
    yuna.Tap("okButton");
    yuna.WaitForText("追加リソース");
    yuna.Tap(answer);
  }
  yuna.WaitForArrival();
  EXPECT_EQ(AreaId(), Slow);
}

TEST_F(AreaSceneTest, AVisitIsReportedAndItsLengthOnlyWithASession) {
  Visitor& mio = Arrive();
  mio.Step(61);
  Go(mio, "Backstage", std::make_shared<BackstageScene::SceneParams>(Area(Slow)));
  // The visit to TestPlace comes first and its length is reported on leaving, before the visit to
  // Backstage.
  EXPECT_THAT(TakeAreaEvents(), ElementsAre("area_visit_history", "area_concurrent_connection",
                                            "area_concurrent_connection",
                                            "area_stay_duration_history", "area_visit_history"));
  Go(mio, "Title");
  // Backstage has no session, so leaving it reports no length of stay.
  EXPECT_THAT(TakeAreaEvents(), ElementsAre());
}

TEST_F(AreaSceneTest, AnAreaThatClosesSendsItsVisitorsOut) {
  Visitor& mio = Arrive({}, Closing);
  mio.Step(61);
  EXPECT_FALSE(mio.IsTextShown("エリアが閉まりました"));
  // Moves the clock past CloseAt, which is 3 April. The notice must be missing before this and
  // shown after it.
  Out.SetTime(DateTime(2026, 4, 4));
  mio.Step(61);
  ASSERT_TRUE(mio.IsTextShown("エリアが閉まりました"));
  mio.Tap("okButton");
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), TestPlace);

  // Nobody is kept in it for what they would have to download for the way out.
  mio.GoTo(Closing);
  auto& download = MainSystem::Instance()->SceneTransition->DownloadAreaAssets;
  // Every download on the way out is now refused, so the exit to TestPlace fails and the visitor
  // goes home instead. The usual function is put back because the next journey in this test needs
  // it.
  const auto usual = std::exchange(download, Decline);
  mio.Tap("okButton");
  mio.Until([&] { return mio.SceneName() == "MyRoom"; }, "home");
  download = usual;

  // However the notice goes.
  mio.GoTo(ClosedForGood);
  ASSERT_TRUE(mio.IsTextShown("エリアが閉まりました"));
  // Dismissing the notice with the back button leads out just as the OK button does.
  mio.PressBack();
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "MyRoom");
}

TEST_F(AreaSceneTest, AMutedPlayerAndOneWhoLostTheCityStayWhereTheyStood) {
  Visitor& mio = Arrive();
  mio.WalkTo({5, 0, 6});
  mio.LookTowards({20, 0, 6});
  mio.Step(2);
  // Taken after two seconds of rest, so that neither the walk nor the camera is still moving when
  // they are compared.
  const Vector3 place = mio.Position(), camera = CameraPlace();
  for (const bool isMute : {true, false}) {
    // A change of mute replaces the avatar, so the old Ref must turn false while the new one
    // stands within 5 centimetres of the same place.
    const Ref<CharacterBase> old = mio.Player();
    SignedIn::User().IsMute.Set(isMute);
    mio.Step(3);
    EXPECT_FALSE(old);
    EXPECT_LT((mio.Position() - place).Length(), 0.05f);
    EXPECT_LT((CameraPlace() - camera).Length(), 0.3f);
  }
  // Before the mute's own avatar is there.
  SignedIn::User().IsMute.Set(true);
  // One frame is too short for the exchange to finish, so the second change arrives in the middle
  // of the first. The last one has to win.
  mio.Frames(1);
  SignedIn::User().IsMute.Set(false);
  mio.Step(3);
  EXPECT_FALSE(mio.Player()->Get<NetworkAvatarView>()->IsStealth());

  const Ref<CharacterBase> old = mio.Player();
  Town().Relay().DropAll();
  // Waits for both: the old avatar gone and a new one there. Either alone may be true in the
  // middle of the rejoin.
  mio.Until([&] { return !old && mio.Player(); }, "the rejoin");
  mio.Step(2);
  EXPECT_LT((mio.Position() - place).Length(), 0.05f);
  EXPECT_NEAR(MetresInASecond(mio), 5, 0.1);
}

TEST_F(AreaSceneTest, WhoseSeatIsTakenDuringAnOutageLeavesByTheDoorOrGoesHome) {
  for (const bool isDeclining : {false, true}) {
    Visitor& mio = Arrive({}, Booth);
    Visitor& riku = Arrive({.Name = "リク"}, Slow);
    // Run inside mio's app, so that her journeys are refused and not those of riku, who arrived
    // later.
    if (isDeclining)
      mio.In([] { MainSystem::Instance()->SceneTransition->DownloadAreaAssets = Decline; });
    // The late ticket holds up mio's return for nine seconds, long enough for riku to take the
    // only seat.
    Town().Script().Once("/relay/ticket", CityScript::Late(9));
    mio.Await([] {
      return LiveSessionManager::Instance()->DisconnectAsync(SessionShutdownReason::Error);
    });
    mio.Step(0.5);
    riku.GoTo(Booth);
    mio.Until(
        [&] {
          // The condition also does the work: it presses OK whenever the crowded notice can be
          // pressed, and then looks whether mio has got out. By the door that is Slow, or MyRoom
          // if the download is refused.
          if (mio.IsTextShown("会場内混雑") && mio.CanPress("okButton")) mio.Press("okButton");
          return isDeclining ? mio.SceneName() == "MyRoom" : AreaId() == Slow;
        },
        "the way out");
    // Frees the seat for the next round.
    riku.GoTo(Slow);
  }
}

TEST_F(AreaSceneTest, TheCityShowsItsTutorialOnce) {
  Visitor& mio = Arrive({.ReadsTips = true});
  Dialoger& tips = *MainSystem::Instance()->UIManager->Dialoger;
  ASSERT_TRUE(tips.CheckNowOpenTips());
  // The open tips hold the player still, although the key is pressed as usual.
  EXPECT_NEAR(MetresInASecond(mio), 0, 0.01);
  mio.Until(
      [&] {
        // Pages are closed or turned by whichever button can be pressed at the moment, so the
        // number of pages does not matter.
        for (const char* button : {"closeButton", "nextButton"}) {
          if (mio.CanPress(button)) mio.Press(button);
        }
        return !tips.CheckNowOpenTips();
      },
      "the end of the tips");
  EXPECT_NEAR(MetresInASecond(mio), 5, 0.1);
  mio.GoTo(TestPlace);
  EXPECT_FALSE(tips.CheckNowOpenTips());
}

TEST_F(AreaSceneTest, AWarpWithinTheSceneTakesThePlayerAndTheCamera) {
  Visitor& mio = Arrive();
  Thing::FromFile(
      "root at=0,0,3\nSphereCollider radius=1 trigger=true\nWarpWithinScene destination=20,0,20\n",
      "warp.thing")
      ->Instantiate();
  // The goal is at X 0, so an X beyond 10 means that the warp has happened, and the walk ends
  // there.
  mio.WalkTo(mio.Player()->Owner(), {0, 0, 3}, 0.1f, [&] { return mio.Position().X > 10; });
  mio.Frames(3);
  EXPECT_LT((mio.Position() - Vector3{20, 0, 20}).Length(), 1);
  // The camera has to come along: left behind, it would be more than 20 metres away.
  EXPECT_LT((CameraPlace() - mio.Position()).Length(), 6);
}

TEST_F(AreaSceneTest, VoicesReachAsFarAsTheAreaSays) {
  Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  riku.Step(2);
  std::vector<float> reaches;
  for (VoiceSpeaker* speaker : riku.GetApp().Scenes().FindAll<VoiceSpeaker>()) {
    // Read inside riku's app, to which these speakers belong.
    reaches.push_back(riku.In([&] { return speaker->Source().MaxDistance(); }));
  }
  EXPECT_THAT(reaches, testing::Contains(15));
}

TEST_F(AreaSceneTest, TheCityTellsOfASlowConnectionOnceInFiveMinutes) {
  Visitor& mio = Arrive();
  MemoryNetwork::Current().Weather().Delay = 0.3;
  mio.Step(10);
  EXPECT_FALSE(mio.IsTextShown("通信が不安定"));
  // The first notice comes within 15 seconds after the quiet start. Then 290 more seconds pass
  // without one, and 15 later, at 305, the five minutes are over and it is shown again.
  for (const int quietSeconds : {0, 290}) {
    mio.Step(quietSeconds);
    EXPECT_FALSE(mio.IsTextShown("通信が不安定"));
    mio.Step(15);
    ASSERT_TRUE(mio.IsTextShown("通信が不安定"));
    mio.Tap("okButton");
  }
}

// The end of the test closes all at once, each a little further on its way.
TEST_F(AreaSceneTest, AnAppCanCloseAtAnyMomentOfAJourney) {
  std::vector<Visitor*> travellers;
  // Signed in beforehand, so the time this takes does not count towards the journeys. Later steps
  // move the earlier travellers on too: at the end the first is 0.9 seconds on its way and the
  // last 0.15. There is nothing to expect here, as the test is about closing down.
  for (int i = 0; i < 6; ++i) travellers.push_back(&Out.SignIn());
  for (Visitor* one : travellers) {
    one->In([] {
      WarpParamsBuilder::TryBuildWarpParam(TestPlace)->Go({.NeedConfirmAssetDownload = false});
    });
    one->Step(0.15);
  }
}

TEST_F(AreaSceneTest, EveryPlaceOfTheCityHasGroundToWalkOn) {
  Visitor& mio = Out.SignIn();
  for (const std::int32_t point : {10101, 10201, 10301, 10401, 11001}) {
    mio.GoTo(point);
    const Vector3 start = mio.Position();
    // Called for the walk and not for its result. At 5 metres per second, one and a half seconds
    // would cover about 7 metres, so 2 leaves room for obstacles, and the check on Y notices a
    // fall.
    MetresInASecond(mio);
    EXPECT_GT((mio.Position() - start).Length(), 2) << point;
    EXPECT_NEAR(mio.Position().Y, start.Y, 2) << point;
  }
}

TEST_F(AreaSceneTest, WhoBacksUpToADoorIsHiddenByNeitherWallNorGate) {
  Visitor& mio = Arrive({}, 10401);
  const Renderer* whirl = mio.GetApp()
                              .Scenes()
                              .FindFirst<AreaPortalPresenter>()
                              ->Owner()
                              ->FindDescendant("surface")
                              ->Get<Renderer>();
  // Reads the material anew at each call, since the value changes with where the visitor stands
  // and looks.
  const auto alpha = [&] { return whirl->SharedMaterial()->GetFloat("_Alpha"); };
  mio.StandAt({0, 0, -6.5f});
  mio.Step(1);
  constexpr float LiftDoor = -8.88f;
  // The camera follows behind the player and would end up beyond the door if nothing held it back.
  // It has to stay on the player's side, with a larger Z than the door.
  EXPECT_GT(Camera::Main()->Owner()->Position().Z, LiftDoor);
  EXPECT_EQ(alpha(), 0);
  EXPECT_FALSE(whirl->IsEnabled()) << "the rim is right before the camera";

  // The same spot, but turned round: now the camera is on the far side from the door and the
  // surface must be drawn in full.
  mio.StandAt({0, 0, -6.5f}, 180);
  mio.Step(1);
  EXPECT_EQ(alpha(), 1);
  EXPECT_TRUE(whirl->IsEnabled());
}

TEST_F(AreaSceneTest, TheFirstDownloadBringsNoWorldAndNoPlace) {
  Visitor& mio = Out.SignIn();
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  ASSERT_TRUE(
      mio.Await([&] { return assets.DownloadAsync(nullptr, assets.GetAssetKeysOnInitialize()); }));
  // A size above zero means that something of the key is still missing. Each key is asked for
  // alone, so one cannot make up for another that has already been loaded.
  for (const char* key : {"minamo", "hoshimi", "area/plaza.scene", "area/hill.scene"})
    EXPECT_GT(mio.Await([&] { return assets.CalcNeedDownloadSizeAsync({key}); }), 0) << key;
}

}  // namespace

}  // namespace Zorvan
