/*
 * Plays evenings in the Song House with several simulated guests, each with an app and a line of
 * their own: the desk, doors and terminals, then the shared queue, turns, words, loudness and
 * microphones. The fixture alters the master data first; a test then lets guests arrive and see
 * each other, acts through the screen or straight on the models, and lets time pass until the
 * others show the effect. Many tests cut or slow a guest's line, or script late and missing
 * answers of the city, and check that queue, clock and microphones agree again afterwards. Two
 * small suites at the end cover the order of the room list and a terminal without a room.
 */
#include <limits>

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/engine/KaraokeRoomMuteHandler.h"
#include "app/karaoke/house/InteractableKaraokeRoomPortal.h"
#include "app/karaoke/house/InteractableNpcCameraController.h"
#include "app/karaoke/house/KaraokeFrontMainView.h"
#include "app/karaoke/house/KaraokeRoomListScrollController.h"
#include "app/karaoke/house/KaraokeRoomMemberManager.h"
#include "app/karaoke/house/KaraokeRoomPortalData.h"
#include "app/karaoke/house/KaraokeRoomScene.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/karaoke/singview/KaraokeDisplayController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/realtime/voice/LiveMicrophone.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/UserSettings.h"
#include "app/world/portals/area/AreaPortalController.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/relay/Relay.h"
#include "city/store/KaraokeSongs.h"
#include "engine/audio/AudioSource.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/json/Json.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/voice/VoiceSpeaker.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Soon.h"
#include "tests/support/Stranger.h"
#include "tests/support/TemporaryFolder.h"
#include "tour/NpcSteps.h"
#include "tour/ScreenRest.h"
#include "tour/SingingSteps.h"

namespace Zorvan {
namespace {

// Each number is an area and two more digits. Dividing by 100 gives the area, so SmallRoom, 20501,
// lies in area 205, and tests compare AreaOf with such a quotient.
constexpr std::int32_t FrontDoor = 20101, LargeRoom = 20201, SmallRoom = 20501,
                       Booth = 20301;
constexpr int FrontDesk = 3;

// The Song House with its own doors and people, on plain ground.
class SongHouseTest : public MeetingTest {
 protected:
  SongHouseTest()
      : MeetingTest([](AllMasterdata& master) {
          for (MasterAreaAsset& asset : master.MasterAreaAssets.Edit()) {
            // Both bounds are exclusive, so groups 201 to 209 get the plain scene and their
            // neighbours keep their own.
            if (asset.GroupId > 200 && asset.GroupId < 210) asset.AssetId = "area/test.scene";
          }
          for (MasterArea& area : master.MasterAreas.Edit()) {
            // This is the area of SmallRoom. With a limit of 1 a single guest fills it, which the
            // tests of full rooms rely on.
            if (area.Id == 205) area.ParticipaintLimit = 1;
          }
        }) {}

  // Refers into the master data of that person's app and copies nothing, so it must not be used
  // after the app has gone. A number beyond the open songs throws, because of at().
  static const MasterKaraokeSong& Song(Visitor& person, std::size_t number = 0) {
    return *person.In(
        [&] { return MasterDataManager::Current().KaraokeSong->GetOpenSongs().at(number); });
  }
  // The wish is left running because it asks for a confirmation that only the tap below gives;
  // awaiting it here would block. Nothing waits for the song to show up in the queue, so a test
  // that needs it there has to wait itself.
  static void Reserve(Visitor& person, std::size_t number = 0) {
    KaraokeRoomMainView& view = SongRoomOf(person);
    person.In([&] { view.ReserveSongAsync({.KaraokeSong = &Song(person, number)}).Forget(); });
    person.Tap("OkCancelDialog(Clone)/okButton");
  }
  // The music sounds.
  static bool IsHeard(Visitor& singer) {
    // Having the turn is not enough, since a song may still load then. Only a time above 0 shows
    // that the machine has begun to play.
    return Sings(singer) && MachineOf(singer, "Karaoke").DrawTime() > 0;
  }
  static bool MaySwitchMicrophone(Visitor& person) {
    return person.In([] {
      return GlobalUIManager::Current().GetGlobalControl<LiveMicrophone>()->IsInteractable();
    });
  }
  static bool IsMicrophoneOpen(Visitor& person) {
    return Sessions(person).Voice().RecorderState() == RecorderState::Unmute;
  }
  // As for a ticket to support somebody with.
  static void OpenShop(Visitor& person) {
    person.In([] { SharedScreen<ShopViewParam>::Open({.IsPopup = true, .ShopId = 1}); });
    person.WaitFor("ShopPopupView(Clone)");
    AwaitRest(person);
  }
  // Of the other's voice; below 0 while there is none.
  static float LevelOf(Visitor& listener, const Visitor& speaker) {
    // Three cases stay apart: -1 when the listener knows no such member or has no speaker for
    // them, 0 when the voice is there but silenced, and more than 0 when it can be heard.
    const NetworkAvatarModel* member = Known(listener, speaker);
    VoiceSpeaker* voice =
        member ? Sessions(listener).Voice().TryGetRemoteSpeaker(member->Id()) : nullptr;
    return voice ? voice->Source().Level() : -1;
  }
  static bool Sings(Visitor& person) {
    return person.In([&] { return SongRoomOf(person).SongModel()->IsSinger(); });
  }
  static bool WaitsForSinger(Visitor& guest) {
    return guest.In([] {
      // Meant for guests inside a song room, as the timer is looked up in their scene and used at
      // once.
      const auto* timer = App::Current().Scenes().FindFirst<NetworkReconnectTimeSynchronizer>();
      return timer->IsWaitingReconnect();
    });
  }
};

TEST_F(SongHouseTest, TheFrontDeskLeadsToWhoeverIsInARoom) {
  Visitor& mio = Arrive({}, FrontDoor);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& master = Out.SignIn({.Name = "GM", .IsGameMaster = true});
  // Set before the master enters, so that nobody in the room gets to see them come. The room then
  // holds two people, but the list has to count one.
  master.In([] { UserSettings::Current().IsStealthState.Set(true); });
  master.GoTo(LargeRoom);
  TapNpc(mio, FrontDesk);
  mio.Tap("groupButton");
  mio.Until([&] { return mio.Find("KaraokeRoomListScrollItemObject(Clone)"); }, "the rooms");
  AwaitRest(mio);
  // The number stands between markup tags. Searching with the tags' brackets keeps an 11 from
  // passing as a 1.
  EXPECT_NE(mio.TextOf("numberText").find(">1/<"), std::string::npos);
  mio.Tap("KaraokeRoomListScrollItemObject(Clone)");
  mio.WaitFor("moveButton");
  EXPECT_EQ(mio.TextOf("KaraokeRoomParticipantDialog(Clone)/nameText"), "リク");
  mio.Tap("moveButton");
  mio.WaitForArrival();
  EXPECT_EQ(AreaOf(mio), AreaOf(riku));
  WaitToSee(riku, mio);
}

TEST_F(SongHouseTest, BackFromTheDeskEverythingIsAsBefore) {
  Visitor& mio = Arrive({}, FrontDoor);
  TapNpc(mio, FrontDesk);
  mio.WaitFor("groupButton");
  AwaitRest(mio);
  const Vector3 place = mio.Position();
  // The key is held for half a second and then released, so that it does not go on steering once
  // the desk has been left.
  mio.In([] { Input::Current().FeedKey(Key::S, true); });
  mio.Step(0.5);
  mio.In([] { Input::Current().FeedKey(Key::S, false); });
  EXPECT_LT(Vector3::Distance(mio.Position(), place), 0.01f) << "nobody sees where they walk";
  // Where a notice leads.
  mio.In([] { SharedScreen<ItemBoxParam>::Open({}); });
  mio.WaitFor("ItemBoxView(Clone)");
  AwaitRest(mio);
  // The first press closes only the item box. The second has to reach the desk beneath it, which
  // shows that the box gave the back button back.
  mio.PressBack();
  mio.WaitUntilGone("ItemBoxView(Clone)");
  AwaitRest(mio);
  mio.PressBack();
  EXPECT_SOON(mio, mio.CanPress("helpButton"));
  EXPECT_FALSE(mio.Find("groupButton"));
  EXPECT_TRUE(mio.In([] { return GlobalUIManager::Current().GetControlCanvasVisible(); }));
  // A second visit shows that leaving cleared the desk's state too, and not just its screen.
  TapNpc(mio, FrontDesk);
  mio.WaitFor("groupButton");
}

TEST_F(SongHouseTest, WhoIsCalledAwayFromTheDeskSeesTheWorldAsBefore) {
  Visitor& mio = Arrive({}, FrontDoor);
  // Looked up anew at each use, so that nothing held from before the journey is used after it.
  const auto camera = [&]() -> CharacterCameraManager& {
    return *mio.In([] { return MainSystem::Instance()->CharacterCameraManager.Get(); });
  };
  const int seen = camera().MainCamera()->CullingMask;
  TapNpc(mio, FrontDesk);
  mio.WaitFor("groupButton");
  AwaitRest(mio);
  EXPECT_NE(camera().MainCamera()->CullingMask, seen) << "nobody stands before the desk";
  // She leaves without closing the desk, so the mask and the camera mode have to be restored by
  // the departure itself and not by the way out through the back button.
  mio.GoTo(LargeRoom);
  EXPECT_EQ(camera().MainCamera()->CullingMask, seen);
  EXPECT_EQ(camera().Mode(), CharacterCameraMode::ThirdPerson);
}

TEST_F(SongHouseTest, TheLobbyTellsItsOpenerWhenTheListHasClosed) {
  Visitor& mio = Arrive({}, FrontDoor);
  int closed = 0;
  const auto view = mio.Await([&] {
    // The action counts in a local of this test, which therefore has to outlive the view's use of
    // it. The checks want 0 after opening and exactly 1 after closing, so a second call would fail
    // as well.
    return MainSystem::Instance()->ViewManager->AddViewAsync<KaraokeFrontMainView>(
        {.CloseAction = [&] { ++closed; }});
  });
  mio.Await([&] { return view->OpenFrontViewAsync({}); });
  EXPECT_EQ(closed, 0);
  mio.PressBack();
  mio.Step(2);
  EXPECT_EQ(closed, 1);
}

TEST_F(SongHouseTest, TheDesksCameraFindsItsOwnPlace) {
  Visitor& mio = Arrive({}, FrontDoor);
  TapNpc(mio, FrontDesk);
  mio.WaitFor("groupButton");
  AwaitRest(mio);
  auto* desk = mio.GetApp().Scenes().FindFirst<InteractableNpcCameraController>();
  ASSERT_TRUE(desk);
  // The desk has already moved the camera once, when it was opened. Asked again, it must end at
  // the same place and not add to it. The place is local, so where the desk stands does not
  // matter.
  mio.Await([&] { return desk->MoveCameraToPositionAsync({}); });
  const Vector3 place = desk->GetInChildren<VirtualCamera>()->Owner()->LocalPosition();
  EXPECT_NEAR(Vector3::Distance(place, {0, 0, 2.5f}), 0, 0.001f);
}

TEST_F(SongHouseTest, WhoIsInARoomCanBeAskedForAtOnce) {
  Visitor& mio = Arrive({}, FrontDoor);
  Arrive({.Name = "リク"}, SmallRoom);
  constexpr int Small = 4;
  auto& room = *mio.In(
      [] { return &MainSystem::Instance()->KaraokeRoomMemberManager->RegisterRoom(Small); });
  // Registering only makes the entry. The members are filled by an update, which the test asks for
  // itself instead of waiting for the regular one.
  ASSERT_TRUE(room.Members().empty()) << "it is asked for every minute";
  mio.Await([&] { return room.UpdateRoomAsync({}); });
  ASSERT_EQ(room.Members().size(), 1u);
  EXPECT_EQ(room.Members()[0].CharacterName, "リク");

  // The last door may go while somebody waits.
  const auto waiting = mio.In([&] {
    // The manager lives only inside this lambda and is destroyed while its update still waits. The
    // task outlives it and has to end as canceled, neither hanging nor finishing on a manager that
    // is gone.
    KaraokeRoomMemberManager house;
    return house.RegisterRoom(Small).UpdateRoomAsync({});
  });
  mio.Step(2);
  EXPECT_EQ(waiting.Status(), TaskStatus::Canceled);
}

TEST_F(SongHouseTest, AFullRoomIsShutAndItsTerminalTellsWhoIsInside) {
  Visitor& mio = Arrive({}, FrontDoor);
  Arrive({.Name = "リク"}, SmallRoom);
  const auto door = [] {
    for (auto* one : App::Current().Scenes().FindAll<AreaPortalController>()) {
      const auto* data = dynamic_cast<KaraokeRoomPortalData*>(one->Data.get());
      if (data && data->DestinationMasterArea->Id == 205) return data->PortalStateValue();
    }
    // Without a matching door the answer is Open, so the wait below runs out instead of passing by
    // mistake.
    return PortalPresenter::PortalState::Open;
  };
  // The limit is longer than the minute between two questions of a door, so at least one falls
  // into the wait.
  mio.Until([&] { return door() == PortalPresenter::PortalState::FullParticipant; }, "the door",
            100);
  mio.In([] {
    auto& rooms = *MainSystem::Instance()->KaraokeRoomMemberManager;
    // The scene's own door has registered room 4 already. One more registration and its removal
    // have to cancel out and leave the first in force, so the members stay available.
    rooms.RegisterRoom(4);
    rooms.UnregisterRoom(4);
    EXPECT_TRUE(rooms.TryGetRoomMembers(4)) << "another door to the room has gone, not this one";
  });
  auto terminals = App::Current().Scenes().FindAll<InteractableKaraokeRoomPortal>();
  // The last terminal is used below, so a change in how many there are should be noticed here
  // first.
  ASSERT_EQ(terminals.size(), 3u);
  terminals.back()->InteractAsync(mio.Player()).Forget();
  mio.WaitFor("closeButton");
  EXPECT_EQ(mio.TextOf("KaraokeRoomParticipantDialog(Clone)/nameText"), "リク");
  EXPECT_FALSE(mio.Find("moveButton"));
  // A press on the dialog's own text must not count as one beside it. The tap in the corner,
  // further down, must.
  mio.Press("KaraokeRoomParticipantDialog(Clone)/roomName");
  mio.Step(1);
  EXPECT_TRUE(mio.Find("KaraokeRoomParticipantDialog(Clone)"));
  mio.TapAt({5, 5});
  mio.Step(1);
  EXPECT_FALSE(mio.Find("KaraokeRoomParticipantDialog(Clone)")) << "a tap beside it";

  terminals.back()->InteractAsync(mio.Player()).Forget();
  mio.WaitFor("closeButton");
  mio.Step(1);
  // The dialog is opened a second time because the tap has closed the first one; the Enter key has
  // to close it just as well.
  mio.In([] { Input::Current().FeedKey(Key::Enter, true); });
  mio.WaitUntilGone("KaraokeRoomParticipantDialog(Clone)", 2);
}

TEST_F(SongHouseTest, TheBoothsDoorLeadsInAlsoWhileSomebodyElseSingsAlone) {
  Visitor& mio = Arrive({}, FrontDoor);
  Arrive({.Name = "リク"}, Booth);
  // Doors ask once a minute who is behind them.
  mio.Step(61);
  // She starts in front of the door and walks along x at the same z, through the doorway. By now
  // the door has heard of the guest inside, and that must not shut it. Booth / 100 is 203, the
  // area she has to end in.
  mio.StandAt({3, 0, 6.6f}, 90);
  mio.WalkTo({6.9f, 0, 6.6f});
  mio.WaitForArrival();
  EXPECT_EQ(AreaOf(mio), Booth / 100);
}

TEST_F(SongHouseTest, WhoComesTooLateForTheLastPlaceIsPointedToTheOtherRooms) {
  Visitor& mio = Arrive({}, FrontDoor);
  Arrive({.Name = "リク"}, SmallRoom);
  mio.In([] {
    // Goes straight to the full room and past its door, which could have shown it as shut. The
    // refusal therefore comes only on the way, and accepting the offer has to lead to an arrival.
    WarpParamsBuilder::TryBuildWarpParam(SmallRoom)->Go({.NeedConfirmAssetDownload = false});
  });
  mio.WaitForText("別ルーム");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  mio.WaitForArrival();
}

TEST_F(SongHouseTest, WhoCannotComeBackToAFullRoomIsToldAndLedOut) {
  Visitor& mio = Arrive({}, FrontDoor);
  Visitor& riku = Arrive({.Name = "リク"}, SmallRoom);
  Weather(riku).IsCut = true;
  // Long enough for the room to give his place away: its limit is 1, so she can enter only once he
  // no longer counts. When his line comes back the room is full for him.
  mio.Step(15);
  mio.GoTo(SmallRoom);
  Weather(riku).IsCut = false;
  riku.WaitForText("別ルーム");
  riku.Tap("OkCancelDialog(Clone)/okButton");
  riku.WaitForArrival();
  // Being told is not enough; accepting has to take him out to area 201, where the front door is.
  EXPECT_EQ(AreaOf(riku), FrontDoor / 100);
}

// One singer is lost twice. The first time she is back before the wait is over and keeps the same
// reservation; the second time the wait ends and the turn passes on. The reservation's id is
// compared, because a song begun under a new entry would look the same from outside.
TEST_F(SongHouseTest, ASingerWhoDropsOutIsWaitedForAndThenTheNextOneSings) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  Reserve(riku);
  mio.Until([&] { return Sings(mio); }, "the song", 30);
  riku.Until([&] { return SongRoomOf(riku).SongModel()->IsPlaying(); }, "the singer", 30);
  riku.Step(2);
  EXPECT_FALSE(MaySwitchMicrophone(riku));

  // Back in time: the song is still hers.
  const std::int32_t song = SongRoomOf(riku).Reservations().PlayingKaraokeReservationId();
  Weather(mio).IsCut = true;
  // A cut is not noticed at once. Only when she has disappeared for him has the loss really
  // happened, and restoring the line earlier would test nothing.
  riku.Until([&] { return !Known(riku, mio); }, "the loss", 60);
  Weather(mio).IsCut = false;
  riku.Until([&] { return Known(riku, mio) != nullptr; }, "the way back", 60);
  riku.Step(5);
  EXPECT_EQ(SongRoomOf(riku).Reservations().PlayingKaraokeReservationId(), song);
  EXPECT_TRUE(Sings(mio));

  // Gone for good: after a while the queue goes on.
  Weather(mio).IsCut = true;
  riku.Until([&] { return !Known(riku, mio); }, "the second loss", 60);
  riku.Step(5);
  // Five seconds after the loss the turn must still be kept for her. This separates a queue that
  // waits from one that goes on at once.
  EXPECT_FALSE(Sings(riku)) << "the singer may come back";
  riku.Until([&] { return riku.Find("OkCancelDialog(Clone)"); }, "the end of the wait", 60);
  riku.Tap("OkCancelDialog(Clone)/okButton");
  riku.Until([&] { return Sings(riku); }, "his own turn", 30);

  // Whoever comes back by then reads why, and is a guest like any other.
  Weather(mio).IsCut = false;
  riku.Until([&] { return Known(riku, mio) != nullptr; }, "the late return", 60);
  mio.WaitForText("接続が途切れていた");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  // Time is stepped through his app while her screen is checked. Once she is a plain guest again,
  // the control for the microphone has to be usable.
  EXPECT_SOON(riku, mio.CanPress("modeSelectToggle"));
  EXPECT_FALSE(SongRoomOf(mio).IsSinging());
}

TEST_F(SongHouseTest, TheWordsStandStillWhileTheirSingerIsAway) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  // His copy of the clock, not hers: the test is about what the listeners see.
  const auto& clock = *riku.GetApp().Scenes().FindFirst<NetworkKaraokeLyricTimeSynchronizer>();
  riku.Until([&] { return clock.DrawTime() > 1000; }, "the words", 30);
  Weather(mio).IsCut = true;
  riku.Until([&] { return !clock.IsMoving(); }, "the silence", 10);
  riku.Step(1);
  const std::int64_t last = clock.DrawTime();
  // Each frame is compared with the same first value and not with the frame before. A slow creep
  // of 1 ms a frame would reach 200 ms and fail, though no single step would look wrong.
  for (int frame = 0; frame < 200; ++frame) {
    riku.Frames(1);
    EXPECT_NEAR(clock.DrawTime(), last, 20);
  }
}

// What a line of 80 KB/s with 160 ms each way and 5 % loss makes of a song of 2 MB, and of the
// rest.
TEST_F(SongHouseTest, ASongThatWasReservedInTimeBeginsAtOnceOnASlowLine) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  // Taken before her line is slowed down, as both the script and the count of requests need this
  // exact path.
  const std::string file = SongPath(Song(mio)) + ".ogg";
  Reserve(riku, 1);
  riku.Until([&] { return IsHeard(riku); }, "his song", 30);
  // The general delay is set for all paths, and the song's own after it. At 80 KB/s a file of 2 MB
  // takes 25 s by itself, so 28 s is what such a line makes of it.
  Town().Script().Always("*", CityScript::Late(0.4));
  Town().Script().Always(file, CityScript::Late(28));
  Weather(mio) = {.Delay = 0.16, .Loss = 0.05};
  Reserve(mio);
  // More than twice the 28 s that the file needs, so it can arrive completely while he still
  // sings.
  mio.Step(60);
  riku.In([&] { SongRoomOf(riku).SongModel()->SkipAsync().Forget(); });
  mio.Until(
      [&] {
        return SongRoomOf(mio).Reservations().PlayingKaraokeReservationId() != 0 &&
               SongRoomOf(mio).Reservations().AllReservations().size() == 1;
      },
      "her turn", 30);
  // The short limit is the proof: a song fetched only now would take 28 s, so one that sounds
  // within 3 s was loaded ahead.
  mio.Until([&] { return IsHeard(mio); }, "her song", 3);

  // Nor does it come again after a lost line.
  const std::size_t asked = Asked(file);
  Weather(mio).IsCut = true;
  riku.Until([&] { return !Known(riku, mio); }, "the loss", 60);
  Weather(mio).IsCut = false;
  riku.Until([&] { return Known(riku, mio) != nullptr; }, "the way back", 60);
  mio.Until([&] { return IsHeard(mio); }, "her song again", 10);
  // An equal count means that the way back used the file already loaded and did not ask the city
  // again.
  EXPECT_EQ(Asked(file), asked);
}

TEST_F(SongHouseTest, ASongWhoseFilesHaveGoneDoesNotKeepTheNextFromLoadingAhead) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(riku, 1);
  riku.Until([&] { return IsHeard(riku); }, "his song", 30);
  Town().Script().Always(SongPath(Song(mio)) + ".ogg", CityScript::Status(404));
  // The first of her wishes has lost its file and the second is intact. He is still singing, so a
  // request for the second shows that loading ahead went past the broken one.
  for (const std::size_t song : {0, 2}) Reserve(mio, song);
  mio.Step(10);
  EXPECT_GT(Asked(SongPath(Song(mio, 2)) + ".ogg"), 0u);

  // Nor does it keep its turn, though nobody else waits.
  riku.In([&] { SongRoomOf(riku).SongModel()->SkipAsync().Forget(); });
  // When the broken song's turn comes she is told, and the turn has to pass to her own next song,
  // with no other guest there to push it on.
  mio.WaitForText("再生に失敗");
  mio.Until([&] { return IsHeard(mio); }, "the next one", 30);
}

// Where 5 % is lost, a line of 80 KB/s with 160 ms each way has a third of that left.
TEST_F(SongHouseTest, ASongThatStillLoadsKeepsItsTurnWhileNobodyElseWaits) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& ai = Arrive({.Name = "アイ"}, LargeRoom);
  WaitToSee(riku, mio);
  // Read by a third guest, who neither sings nor keeps the queue at the start, so it shows what
  // has really been shared.
  const auto turn = [&] { return SongRoomOf(ai).Reservations().PlayingKaraokeReservationId(); };
  Town().Script().Always("*", CityScript::Late(0.4));
  Town().Script().Always(SongPath(Song(mio)) + ".ogg", CityScript::Late(150));
  Weather(mio) = {.Delay = 0.16, .Loss = 0.05};
  // She waits for nobody but herself.
  for (int i = 0; i < 2; ++i) Reserve(mio);
  ai.Until([&] { return turn() != 0; }, "her turn", 20);
  const std::int32_t song = turn();
  // The file needs 150 s, so after 110 s the turn has been silent all along. Nobody else has
  // reserved, so nothing may have ended it, nor may the queue's master have lost his role over it.
  ai.Step(110);
  EXPECT_TRUE(SongRoomOf(riku).Reservations().IsMasterClient()) << "he has done nothing wrong";
  // The queue's master leaves while she still loads. Whoever takes over has to keep her turn and
  // must not judge it as abandoned.
  riku.GoTo(FrontDoor);
  ai.Until([&] { return IsHeard(mio); }, "her song", 60);
  EXPECT_EQ(turn(), song);

  // What they have heard of loads no longer, and a silent turn ends also where nobody waits.
  ai.Step(2);
  // Her device goes to the background after the song has been heard. The patience shown to a
  // loading song must not apply now, though again nobody waits for the turn.
  mio.In([] { Platform::Current().Device().Life.Leave(); });
  ai.Until([&] { return turn() != song; }, "the end of a silent turn", 70);
}

TEST_F(SongHouseTest, WhoseSongLoadsTooLongForTheOthersReadsWhyAndSingsTheNextTime) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  const std::string file = SongPath(Song(mio)) + ".ogg";
  Town().Script().Always(file, CityScript::Late(400));
  // Builds the big screen inside her app and gives it only the queue's updates and the song model.
  // What comes back refers to the text of the living object, so later checks read its current
  // words.
  const Text& onBigScreen = *mio.In([&] {
    auto* screen = SceneObject::Create("screen")->Add<KaraokeDisplayController>();
    KaraokeRoomMainView& room = SongRoomOf(mio);
    screen->Init(nullptr, room.Reservations().OnReservationListUpdatedStream(), nullptr,
                 {room.SongModel()});
    return screen->Owner()->FindDescendant("nowSingingText")->Get<Text>();
  });
  Reserve(mio);
  mio.Until([&] { return mio.IsTextShown("曲を読み込んでいます"); }, "the loading", 20);
  EXPECT_SOON(mio, onBigScreen.GetText() == "曲を読み込んでいます…");
  // Alone she may load for as long as she likes: these 90 s must not count against her later.
  mio.Step(90);
  // Only now does somebody wait, and for as long as anybody has to.
  Reserve(riku, 1);
  // The patience is measured from his wish. After 50 s she still loads, and within 20 s more she
  // reads the reason, so it ends 50 to 70 s after he reserved, which is 140 s or more after her
  // own wish.
  mio.Step(50);
  EXPECT_TRUE(mio.IsTextShown("曲を読み込んでいます"));
  mio.Until([&] { return mio.IsTextShown("読み込みが間に合わなかった"); }, "the reason", 20);
  mio.Tap("OkCancelDialog(Clone)/okButton");
  riku.Until([&] { return IsHeard(riku); }, "his song", 20);
  riku.In([&] { SongRoomOf(riku).SongModel()->SkipAsync().Forget(); });
  // Takes the long delay away, so the second try can succeed. Having failed once must not bar the
  // same singer or the same song.
  Town().Script().Clear(file);
  Reserve(mio);
  mio.Until([&] { return IsHeard(mio); }, "her song", 20);
  EXPECT_SOON(mio, onBigScreen.GetText() == "歌唱中");
}

// As whoever keeps the queue could do it; an honest relay lets nobody.
TEST_F(SongHouseTest, ASongInTheUsersNameThatTheyDidNotReserveOpensNoMicrophone) {
  Visitor& mio = Arrive({}, LargeRoom);
  // Goes to the synchronizer directly and past the view. With false, the list of reserved songs
  // that her app keeps is deleted afterwards, and the entry looks like one she never made.
  const auto reserve = [&](bool isKnown) {
    mio.Await([&] {
      return App::Current()
          .Scenes()
          .FindFirst<NetworkKaraokeReservationSynchronizer>()
          ->ReserveAsync({.CharacterId = mio.CharacterId,
                          .ReservationCharacterId = mio.CharacterId,
                          .SongId = Song(mio).Id});
    });
    if (!isKnown) mio.In([] { Prefs::ReservedKaraokeSongs.Delete(); });
  };
  reserve(false);
  // Looks every tenth of a second for 15 s, since a microphone open for a moment would escape one
  // check at the end. The first opening ends the test.
  for (int tenths = 0; tenths < 150; ++tenths) {
    mio.Step(0.1);
    ASSERT_FALSE(IsMicrophoneOpen(mio));
  }
  EXPECT_TRUE(mio.IsTextShown("別の端末で予約"));
  EXPECT_TRUE(SongRoomOf(mio).Reservations().AllReservations().empty());
  mio.Tap("OkCancelDialog(Clone)/okButton");
  // The counterpart: with the list kept, the very same kind of entry opens the microphone. So it
  // is that memory which decides, and not the way the song was reserved.
  reserve(true);
  mio.Until([&] { return IsMicrophoneOpen(mio); }, "her own song", 20);
}

TEST_F(SongHouseTest, ASingerWhoseAppWasKilledGoesOnWithTheirSongOrReadsWhyNot) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  // Holds what the app stores, and has to outlive each of the apps that run on it. This is how a
  // new start finds what the killed one has left.
  const TemporaryFolder phone;
  PlatformOptions options{.Folder = phone.Path()};
  Town().Connect(options);
  // Optional, so that the app can be destroyed and built again in the middle of the test on the
  // same folder.
  std::optional<Visitor> mio;
  std::optional<App::Scope> backToFirst;
  const auto turnOn = [&] {
    mio.emplace(Town(), options);
    // Building the second app is followed by a scope for the first, which makes his the current
    // one again. The scope has to go before her app does, and each place that closes her app keeps
    // to this order.
    backToFirst.emplace(riku.GetApp());
    // A new app would have a time of its own. It takes over his, so what was stored before the
    // kill and the wait for her are measured by one clock.
    mio->GetApp().Time().SetWallClock(riku.GetApp().Time().WallClock());
    mio->StepWith(riku);
  };
  turnOn();
  mio->SignIn({});
  mio->GoTo(LargeRoom);
  WaitToSee(riku, *mio);
  const std::string characterId = mio->CharacterId;
  Reserve(*mio);
  mio->Until([&] { return IsHeard(*mio); }, "the song", 30);

  const auto killAndComeBack = [&](const std::function<void()>& meanwhile) {
    // The line is cut before the app closes, so no farewell reaches the others, as with an app
    // that is killed.
    Weather(*mio).IsCut = true;
    mio->GetApp().Close();
    backToFirst.reset();
    mio.reset();
    meanwhile();
    turnOn();
    mio->CharacterId = characterId;
    mio->SignIn({});
    mio->GoTo(LargeRoom);
  };
  // Nothing happens in between, so her turn still stands. Song and microphone both have to come
  // back without any tap of hers.
  killAndComeBack([] {});
  mio->Until([&] { return IsHeard(*mio) && IsMicrophoneOpen(*mio); }, "the song again", 30);

  // Here he waits until the queue is empty before she starts again. Her turn is over by then, and
  // she must read why instead of singing.
  killAndComeBack([&] {
    riku.Until([&] { return SongRoomOf(riku).Reservations().AllReservations().empty(); },
               "the end of her turn", 90);
  });
  mio->WaitForText("接続が途切れていた");
  mio->GetApp().Close();
  backToFirst.reset();
}

TEST_F(SongHouseTest, WhoSingsAloneKeepsTheirSongsWhileTheLineIsAway) {
  Visitor& mio = Arrive({}, LargeRoom);
  for (int i = 0; i < 2; ++i) Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "the song", 30);
  Weather(mio).IsCut = true;
  // The room has nobody left who would hold them.
  mio.Step(15);
  // The others' memory cannot help here, as she was the only guest. Both songs have to come back
  // from her own app, and the first one still has to be sung.
  Weather(mio).IsCut = false;
  mio.Step(20);
  EXPECT_TRUE(Sings(mio));
  EXPECT_EQ(SongRoomOf(mio).Reservations().AllReservations().size(), 2);

  // One that has ended meanwhile does not begin again.
  Weather(mio).IsCut = true;
  mio.Step(12);
  // The song ends while the line is down, so the end cannot be shared at once. After the return
  // only the second song may be left; a count of 2 would mean that the ended one was restored.
  mio.In([&] { SongRoomOf(mio).SongModel()->SkipAsync().Forget(); });
  mio.Step(3);
  Weather(mio).IsCut = false;
  mio.Step(20);
  EXPECT_TRUE(Sings(mio));
  EXPECT_EQ(SongRoomOf(mio).Reservations().AllReservations().size(), 1);
}

TEST_F(SongHouseTest, WhoseTurnComesSeesTheWordsWhateverWasOpen) {
  Visitor& mio = Arrive({}, LargeRoom);
  OpenShop(mio);
  // Opens a second screen above the popup, so the turn has to get through more than one layer.
  mio.In([] { SharedScreen<ElShopParam>::Open(); });
  AwaitRest(mio);
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "the song", 30);
  EXPECT_SOON(mio, mio.CanPress("skipButton"));
}

TEST_F(SongHouseTest, WhoReadsTheWordsCanChatBesideThem) {
  Visitor& mio = Arrive({}, LargeRoom);
  // Measures where the part is now, so the same call before and after a toggle can be compared.
  const auto place = [&](const char* part) {
    return RectTransform::Of(mio.Find(part))->WorldRect();
  };
  mio.Tap("LiveChatToggle/button");
  AwaitRest(mio);
  const float alone = place("chatInput").MaxX();
  mio.Tap("toggles/karaokeToggle");
  AwaitRest(mio);
  const float panel = place("sidePanel/slideAnimation").X;
  // Makes sure that the panel really reaches into where the chat was. Without an overlap the two
  // checks below would pass though nothing had moved.
  ASSERT_LT(panel, alone);
  EXPECT_LT(place("chatInput").MaxX(), panel);
  EXPECT_LT(place("chatList").MaxX(), panel);
  mio.Tap("toggles/karaokeToggle");
  EXPECT_SOON(mio, place("chatInput").MaxX() == alone);
}

TEST_F(SongHouseTest, WhatIsSaidOfTheNextSongGoesAlsoUnderAnotherScreen) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(riku);
  mio.WaitFor("songSwitchingPanel");
  OpenShop(mio);
  // The time for the announcement to go runs out while the shop covers it. Closing the shop must
  // not bring it to light again.
  mio.Step(12);
  mio.PressBack();
  mio.WaitUntilGone("ShopPopupView(Clone)");
  EXPECT_FALSE(mio.Find("songSwitchingPanel"));
}

TEST_F(SongHouseTest, ASingerIsAsLoudAsOneListensToSongsAndOnlyWhileSinging) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  mio.In([] { LiveMicrophone::Voice().SetMute(false); });
  // The second round begins by expecting 0.8 again, which proves that the end of the first song
  // gave the normal loudness back.
  for (int song = 0; song < 2; ++song) {
    riku.Until([&] { return LevelOf(riku, mio) > 0; }, "her voice", 10);
    EXPECT_FLOAT_EQ(LevelOf(riku, mio), 0.8f);
    Reserve(mio);
    riku.Until([&] { return SongRoomOf(riku).SongModel()->IsPlaying(); }, "her song", 30);
    riku.Step(3);
    riku.In([&] {
      // This is the listener's own setting. It changes how loud he hears the singer and leaves her
      // side alone.
      SongRoomOf(riku).SongModel()->SongSetting()->ListeningSoundSetting.Volume.Set(0.2f);
    });
    EXPECT_FLOAT_EQ(LevelOf(riku, mio), 0.2f);
    if (song == 0) mio.In([&] { SongRoomOf(mio).SongModel()->SkipAsync().Forget(); });
    // In the second round she is still singing when he leaves, so the reset below has to come from
    // his leaving and not from the end of a song.
    riku.Step(song == 0 ? 3 : 0);
  }
  // In the next place her number may be somebody else's.
  riku.GoTo(FrontDoor);
  EXPECT_LT(Sessions(riku).Voice().LiverPlayerId.Value(), 0);
}

TEST_F(SongHouseTest, ALostLineMakesNoTestOfTheMicrophoneLoud) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  mio.In([] { LiveMicrophone::Voice().SetMute(false); });
  riku.Until([&] { return LevelOf(riku, mio) > 0; }, "her voice", 10);
  riku.In([] { KaraokeRoomMuteHandler::MuteKaraokeRoom(); });
  Weather(riku).IsCut = true;
  mio.Until([&] { return !Known(mio, riku); }, "the loss", 60);
  Weather(riku).IsCut = false;
  riku.Until([&] { return Known(riku, mio) && Known(mio, riku); }, "the way back", 60);
  riku.Step(2);
  // Exactly 0 is wanted: her voice is connected again but stays silenced. A value of -1 would only
  // mean that no speaker was there yet.
  EXPECT_EQ(LevelOf(riku, mio), 0);
  riku.In([] { KaraokeRoomMuteHandler::UnmuteKaraokeRoom(); });
  EXPECT_GT(LevelOf(riku, mio), 0);
}

TEST_F(SongHouseTest, NoPromisedSongAndNoEndOfASongIsLostOnAnyLine) {
  // The elements of a braced list are made from left to right, so guests[0] is the first to
  // arrive.
  const std::vector<Visitor*> guests{&Arrive({}, LargeRoom), &Arrive({.Name = "リク"}, LargeRoom),
                                     &Arrive({.Name = "アイ"}, LargeRoom)};
  for (const Visitor* guest : guests) {
    if (guest != guests[0]) WaitToSee(*guests[0], *guest);
  }
  const auto queueOf = [](Visitor& guest) {
    std::vector<std::int32_t> ids;
    for (const auto& song : SongRoomOf(guest).Reservations().AllReservations())
      ids.push_back(song.Id);
    return ids;
  };
  // How many songs the queue should hold, carried over all rounds: 6 wishes and one skip leave 5,
  // then 11 and 10, then 16 and 15. A song lost in an early round would show in each later one.
  std::size_t left = 0;
  for (const double delay : {0.02, 0.15, 0.3}) {
    for (Visitor* guest : guests)
      Weather(*guest) = {.Delay = delay, .Jitter = delay / 5, .Loss = 0.05};
    std::vector<Task<ReserveResponse>> wishes;
    // The remainder gives each of the three guests two wishes. None is awaited before the next is
    // sent, so they cross on their way.
    for (int i = 0; i < 6; ++i) {
      Visitor& guest = *guests[i % 3];
      wishes.push_back(guest.In([&] {
        return SongRoomOf(guest).Reservations().ReserveAsync(guest.CharacterId, 4, {}, "");
      }));
    }
    const auto isOpen = [](const auto& wish) { return wish.IsPending(); };
    guests[0]->Until([&] { return std::ranges::none_of(wishes, isOpen); }, "the promises");
    for (const auto& wish : wishes) EXPECT_GE(wish.Result().ReserveNumber, 1);
    left += wishes.size();
    guests[0]->Step(2);
    for (Visitor* guest : guests) {
      EXPECT_EQ(queueOf(*guest).size(), left) << delay;
      // Equal lists mean the same songs in the same order. Two guests could agree on the number
      // and still disagree on who is next.
      EXPECT_EQ(queueOf(*guest), queueOf(*guests[0])) << delay;
    }

    const std::int32_t song = queueOf(*guests[0]).front();
    guests[0]->Until([&] { return std::ranges::any_of(guests, [](Visitor* one) { return Sings(*one); }); },
                     "the singer", 30);
    Visitor& singer = **std::ranges::find_if(guests, [](Visitor* one) { return Sings(*one); });
    singer.In([&] { SongRoomOf(singer).SongModel()->SkipAsync().Forget(); });
    --left;
    // The first entry has to change within the limit, so an end of a song that got lost on the way
    // would be noticed. At least 5 songs remain, so there is always a first one to look at.
    guests[0]->Until([&] { return queueOf(*guests[0]).front() != song; }, "the song's end", 10);
    guests[0]->Step(2);
  }
}

TEST_F(SongHouseTest, AWishOnALineThatDiesIsKeptOnceAndAnswered) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  const auto songs = [&] { return SongRoomOf(riku).Reservations().AllReservations().size(); };
  Reserve(riku);
  riku.Until([&] { return Sings(riku); }, "his song", 30);
  // Once the wish gets lost, once only its answer.
  for (const bool arrives : {false, true}) {
    const std::size_t before = songs();
    Weather(mio) = {.Delay = 0.3, .IsCut = !arrives};
    mio.In([&] {
      const MasterKaraokeSong* song =
          MasterDataManager::Current().KaraokeSong->GetOpenSongs().front();
      SongRoomOf(mio).ReserveSongAsync({.KaraokeSong = song}).Forget();
    });
    if (arrives) riku.Until([&] { return songs() > before; }, "her wish", 10);
    Weather(mio).IsCut = true;
    riku.Until([&] { return !Known(riku, mio); }, "the loss", 60);
    // Nothing may be promised before an answer is there, even where the queue already holds the
    // song.
    EXPECT_FALSE(mio.IsTextShown("予約しました"));
    Weather(mio) = {};
    mio.Until([&] { return mio.IsTextShown("予約しました"); }, "the answer", 30);
    // One more and not two: the app has to ask again after the loss, and in the second round the
    // queue must know the repeated wish as the one it has already.
    EXPECT_EQ(songs(), before + 1);
    mio.Tap("OkCancelDialog(Clone)/okButton");
  }
}

TEST_F(SongHouseTest, WhoReturnsInTheirTurnBeginsIt) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(riku);
  Reserve(mio);
  riku.Until([&] { return Sings(riku); }, "the first song", 30);
  Weather(mio).IsCut = true;
  // Her turn comes while her line is cut. The check below makes sure that the turn is really hers
  // before she returns.
  riku.In([&] { SongRoomOf(riku).SongModel()->SkipAsync().Forget(); });
  riku.Until([&] { return !Known(riku, mio); }, "the loss", 60);
  const auto turn = SongRoomOf(riku).Reservations().GetAllPlayingReservationInfo();
  ASSERT_TRUE(turn && turn->ReservationCharacterId == mio.CharacterId);
  riku.Step(2);
  Weather(mio).IsCut = false;
  mio.Until([&] { return Sings(mio); }, "her song", 30);
  // No dialog means that his app did not count her as lost for good.
  EXPECT_FALSE(riku.Find("OkCancelDialog(Clone)"));
}

TEST_F(SongHouseTest, ASingerWhoWasOutsideForAMomentBeginsTheirSongAnew) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "her song", 30);
  mio.Step(3);
  // A journey, not a lost line: she leaves properly in the middle of the song. The 5 s outside are
  // short enough for the wait to be still running when she comes back.
  mio.GoTo(FrontDoor);
  // The others are waiting for her by now.
  mio.Step(5);
  mio.GoTo(LargeRoom);
  mio.Until([&] { return Sings(mio); }, "her song again", 30);
  riku.Step(5);
  EXPECT_FALSE(riku.Find("OkCancelDialog(Clone)"));
  EXPECT_TRUE(Sings(mio));
  EXPECT_TRUE(SongRoomOf(riku).SongModel()->IsPlaying());
}

TEST_F(SongHouseTest, ASongThatEndsWhileTheLineIsLostKeepsItsResult) {
  constexpr const char* Save = "/karaoke/song/saveResult";
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "her song", 30);
  mio.Step(3);
  // Counts notices of a failed song at the listener's. A song that ends while its singer is away
  // could be mistaken for one that failed to load.
  int failures = 0;
  riku.In([&] {
    SongRoomOf(riku).SongModel()->OnSongLoadFailed().Subscribe(&SongRoomOf(riku),
                                                               [&] { ++failures; });
  });
  Weather(mio).IsCut = true;
  riku.Until([&] { return !Known(riku, mio); }, "the loss", 60);
  // What the machine tells when the music is over.
  mio.In([&] { SongRoomOf(mio).SongModel()->OnFinishKaraokePlayer(80, true); });
  // Reaches the city although her line to the room is cut, as requests do not take that way. The
  // later check still wants 1, so the return must not save the result again.
  mio.Until([&] { return Asked(Save) == 1; }, "the result");
  Weather(mio).IsCut = false;
  riku.Until([&] { return SongRoomOf(riku).Reservations().AllReservations().empty(); },
             "the end of her turn", 20);
  riku.Step(2);
  EXPECT_FALSE(SongRoomOf(riku).SongModel()->IsPlaying());
  EXPECT_EQ(Asked(Save), 1u);
  EXPECT_EQ(failures, 0);
}

// As a lost line leaves it: the queue has gone on, and nobody has stopped the clock.
TEST_F(SongHouseTest, ASongIsOverForAllWithItsTurnWhateverItsClockSays) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  mio.In([] { LiveMicrophone::Voice().SetMute(false); });
  Reserve(mio);
  mio.Until([&] { return IsHeard(mio); }, "her song", 30);
  riku.In([&] {
    SongRoomOf(riku).SongModel()->SongSetting()->ListeningSoundSetting.Volume.Set(0.2f);
  });
  EXPECT_SOON(riku, LevelOf(riku, mio) < 0.3f);
  // Ends the reservation at the queue and tells neither the player nor the clock, so the two
  // disagree. The turn has to win for everybody.
  mio.In([&] {
    KaraokeReservationManager& queue = SongRoomOf(mio).Reservations();
    queue.EndReservation(queue.PlayingKaraokeReservationId());
  });
  // Arrives after the end and knows the song only from a clock that was not told to stop, and must
  // not take it for a running one.
  Visitor& ai = Arrive({.Name = "アイ"}, LargeRoom);
  for (Visitor* one : {&riku, &mio, &ai}) {
    EXPECT_SOON(*one, !SongRoomOf(*one).SongModel()->IsPlaying());
    EXPECT_SOON(*one, MaySwitchMicrophone(*one));
  }
  // Back from 0.2 to the normal loudness, as she is no longer the singer for him.
  EXPECT_SOON(riku, LevelOf(riku, mio) > 0.7f);
  // Nor does anybody wait for who sang it.
  mio.GoTo(FrontDoor);
  riku.Step(1);
  EXPECT_FALSE(WaitsForSinger(riku));
}

TEST_F(SongHouseTest, ATurnThatNobodyBeginsEnds) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  // The master's role could go to and fro between two who are awake.
  Arrive({.Name = "アイ"}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  // Her device sleeps right after the wish, so her turn would come to somebody who cannot begin
  // it.
  mio.In([] { Platform::Current().Device().Life.Leave(); });
  Reserve(riku);
  riku.Until([&] { return Sings(riku); }, "his turn", 40);
  // A phone that sleeps in the middle of its song holds nobody up either.
  mio.In([] { Platform::Current().Device().Life.Return(); });
  Reserve(mio);
  // Now it is he who falls asleep, and in the middle of a song. She gets a longer limit, 100
  // instead of 40, as a running song has to be recognised as abandoned first.
  riku.In([] { Platform::Current().Device().Life.Leave(); });
  mio.Until([&] { return Sings(mio); }, "her turn", 100);
}

TEST_F(SongHouseTest, WhoIsJustJoiningAgainIsNotSentOut) {
  constexpr const char* beat = "/karaoke/room/heartbeat";
  KaraokeRoomHeartbeatResponse refusal;
  refusal.ResponseCode = KaraokeRoomHeartbeatResponseCode::NOT_IN_KARAOKE_ROOM;
  Visitor& mio = Arrive({}, LargeRoom);
  const auto isToldToLeave = [&] { return mio.IsTextShown("カラオケルームから退出しています"); };
  // One refusal within 80 s has to be forgiven, since a guest who is just joining again may not be
  // known yet. When every answer refuses, the notice has to come.
  Town().Script().Once(beat, CityScript::Json(refusal));
  mio.Step(80);
  EXPECT_FALSE(isToldToLeave());
  Town().Script().Always(beat, CityScript::Json(refusal));
  mio.Until(isToldToLeave, "the notice", 80);
}

TEST_F(SongHouseTest, AnAnswerThatNeverComesHoldsUpNobodyElse) {
  constexpr const char *Start = "/karaoke/song/start", *Save = "/karaoke/song/saveResult";
  // An endless delay: the request is counted as asked but never gets its answer.
  const CityScript::Answer never = CityScript::Late(std::numeric_limits<double>::infinity());
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "her song", 30);
  Reserve(riku);
  Reserve(mio);
  Reserve(riku);
  Town().Script().Once(Save, never);
  mio.In([&] { SongRoomOf(mio).SongModel()->SkipAsync().Forget(); });
  riku.Until([&] { return Sings(riku); }, "the next singer", 20);
  // The unanswered request has been made once more while the next song was already running, so her
  // result is neither lost nor in the way.
  EXPECT_EQ(Asked(Save), 2u) << "her result is saved beside his song";

  // Now the start of her next song stays without an answer. Her turn has to be given up, and his
  // last wish has to follow.
  Town().Script().Once(Start, never);
  riku.In([&] { SongRoomOf(riku).SongModel()->SkipAsync().Forget(); });
  // Gives his old song time to end. Without it the wait below could pass at once, as he would
  // still count as the singer.
  mio.Step(1);
  riku.Until([&] { return Sings(riku); }, "a song that the city knows of", 30);
}

TEST_F(SongHouseTest, WhoTestsTheMicrophoneIsNotHeardInAnothersSong) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  const auto isHeard = [&] {
    return Sessions(riku).Voice().RecorderState() == RecorderState::Unmute;
  };
  // His own choice is an open microphone. The test has to close it for the others, and only the
  // end of her song may open it again.
  riku.In([] { LiveMicrophone::Voice().SetMute(false); });
  const auto& test = SongRoomOf(riku).TestMicModel();
  riku.In([&] {
    KaraokeRoomMainView& room = SongRoomOf(riku);
    room.TestMicModel()
        .StartTestAsync(*room.SongModel()->SongSetting(),
                        *MasterDataManager::Current().KaraokeSong->GetOpenSongs().front(), false, 0,
                        0, {})
        .Forget();
  });
  riku.Until([&] { return test.IsTesting() && !isHeard(); }, "the test");
  Reserve(mio);
  riku.Until([&] { return SongRoomOf(riku).SongModel()->IsPlaying(); }, "her song", 30);
  // Ending the test would normally restore his choice, but somebody else sings now, so he has to
  // stay closed a second later too.
  riku.In([&] { SongRoomOf(riku).TestMicModel().EndTestAsync({}).Forget(); });
  riku.Until([&] { return !test.IsTesting(); }, "the end of the test");
  riku.Step(1);
  EXPECT_FALSE(isHeard());
  mio.In([&] { SongRoomOf(mio).SongModel()->SkipAsync().Forget(); });
  riku.Until(isHeard, "his own choice", 20);
}

// As a run leaves it that was killed in a test of the microphone.
TEST_F(SongHouseTest, NoMicrophoneOpensByItselfAfterTheNextStart) {
  Visitor& mio = Out.SignIn();
  mio.In([] {
    Prefs::MuteKaraokeRoom.Set(1);
    // Says that the microphone was open before the test. Restoring from this must not open it,
    // because the user has chosen nothing since the start.
    Prefs::BeforeRecorderState.Set(static_cast<int>(RecorderState::Unmute));
    KaraokeRoomMuteHandler::RestoreMuteState();
  });
  mio.Step(5);
  mio.GoTo(LargeRoom);
  mio.Step(3);
  EXPECT_EQ(Sessions(mio).Voice().RecorderState(), RecorderState::Mute);
}

TEST_F(SongHouseTest, WhoeverIsLeftEndsASongWhoseWaitWasUpBefore) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  riku.Until([&] { return SongRoomOf(riku).SongModel()->IsPlaying(); }, "the singer", 30);
  Weather(mio).IsCut = true;
  const auto timer = [] {
    return App::Current().Scenes().FindFirst<NetworkReconnectTimeSynchronizer>();
  };
  riku.Until([&] { return timer()->IsWaitingReconnect(); }, "the wait", 60);
  // Starts the shared timer anew with 0 seconds, so the wait is already up when he has to act on
  // it. He must end the song even though no time runs out before his eyes.
  riku.In([&] { timer()->StartReconnectTimerAsync(0).Forget(); });
  riku.Until([&] { return !SongRoomOf(riku).Reservations().PlayingKaraokeReservationId(); },
             "the end of the song", 10);
}

TEST_F(SongHouseTest, ASingerWhoReturnsWhenWhoeverWaitedHasGoneKeepsTheirSong) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  mio.Until([&] { return IsHeard(mio); }, "her song", 30);
  const std::int32_t song = SongRoomOf(mio).Reservations().PlayingKaraokeReservationId();
  Weather(mio).IsCut = true;
  riku.Until([&] { return WaitsForSinger(riku); }, "the wait", 60);
  // The order matters: he is lost while he waits for her, and only then does she return. Nobody is
  // left to call off the wait, so she has to do it once the queue is hers.
  Weather(riku).IsCut = true;
  Weather(mio).IsCut = false;
  mio.Until([&] { return SongRoomOf(mio).Reservations().IsMasterClient(); }, "her return", 60);
  // The song has to survive more than the return itself; a wait left over from before must not end
  // it later.
  mio.Step(40);
  EXPECT_EQ(SongRoomOf(mio).Reservations().PlayingKaraokeReservationId(), song);
  EXPECT_TRUE(IsHeard(mio));
}

TEST_F(SongHouseTest, ALateChoiceCutsNoSongOff) {
  Visitor& mio = Arrive({}, LargeRoom);
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "the song", 30);
  Reserve(mio);
  const std::int32_t song = SongRoomOf(mio).Reservations().PlayingKaraokeReservationId();
  mio.In([] {
    auto& queue = *App::Current().Scenes().FindFirst<NetworkKaraokeReservationSynchronizer>();
    // Chooses the last reservation while the first is playing, as a choice would that was made
    // earlier and arrives late. The id of the running song must stay.
    queue.SelectAsync(queue.ReservationInfos().back()).Forget();
  });
  mio.Step(2);
  EXPECT_EQ(SongRoomOf(mio).Reservations().PlayingKaraokeReservationId(), song);
}

TEST_F(SongHouseTest, WhoLeavesInTheMiddleOfTheirSongIsNotHeardElsewhere) {
  Visitor& mio = Arrive({}, LargeRoom);
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "the song", 30);
  mio.Step(1);
  // Checked first, so that the mute below is a change made by leaving and not how it was all
  // along.
  EXPECT_EQ(Sessions(mio).Voice().RecorderState(), RecorderState::Unmute);
  mio.GoTo(FrontDoor);
  mio.Step(1);
  EXPECT_EQ(Sessions(mio).Voice().RecorderState(), RecorderState::Mute);
}

TEST_F(SongHouseTest, NobodySingsOrEndsASongInAnothersName) {
  // Who comes first is the master, and has more to say than the others.
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "the song", 30);
  Reserve(riku);
  const auto songs = [&] {
    std::vector<std::int32_t> ids;
    for (const ReservationInfo& song : SongRoomOf(mio).Reservations().AllReservations())
      ids.push_back(song.Id);
    return ids;
  };
  mio.Until([&] { return songs().size() == 2; }, "his wish");
  const std::vector<std::int32_t> before = songs();
  // Counts failure notices at the singer's, since one of the calls below announces that her song
  // failed to load.
  int failures = 0;
  mio.In([&] {
    SongRoomOf(mio).SongModel()->OnSongLoadFailed().Subscribe(&SongRoomOf(mio),
                                                              [&] { ++failures; });
  });

  // He uses the shared objects directly, where no view would stop him: he ends her song, reserves
  // in her name, starts one of his own and announces a failure. None of it may reach her.
  riku.In([&] {
    auto& queue = *App::Current().Scenes().FindFirst<NetworkKaraokeReservationSynchronizer>();
    auto& clock = *App::Current().Scenes().FindFirst<NetworkKaraokeLyricTimeSynchronizer>();
    queue.EndReservationAsync(before.front()).Forget();
    queue
        .ReserveAsync({.CharacterId = mio.CharacterId,
                       .ReservationCharacterId = mio.CharacterId,
                       .SongId = 4})
        .Forget();
    clock.PlayAsync({.SingingRecordId = "none", .SingerId = riku.UserId, .ReservationId = 5}, {})
        .Forget();
    clock.BroadcastSongLoadFailedAsync().Forget();
  });
  mio.Step(3);
  riku.In([&] {
    // Sent apart from the others and after 3 s, so that its effect cannot be hidden by theirs.
    App::Current().Scenes().FindFirst<NetworkKaraokeLyricTimeSynchronizer>()->StopAsync().Forget();
  });
  mio.Step(3);
  EXPECT_TRUE(Sings(mio));
  // The same ids in the same order: nothing was removed, and the song reserved in her name was not
  // added.
  EXPECT_EQ(songs(), before);
  EXPECT_EQ(failures, 0);
}

// Wants all that the guests of a song room share, in every frame.
struct Greed : Component {
  void OnEachFrame() override {
    // Asks again in each frame, whether or not the last request was granted, so the authority is
    // never left in peace while others need it.
    for (auto* object : App::Current().Scenes().FindAll<ReplicatedObject>())
      if (object->IsShared()) object->TakeStateAuthorityAsync().Forget();
  }
};

TEST_F(SongHouseTest, WhoTakesTheQueueAgainAndAgainKeepsNobodyFromSinging) {
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  Visitor& mio = Arrive({}, LargeRoom);
  WaitToSee(riku, mio);
  // Placed before the reservation, so the queue is fought over from the wish to the start of the
  // song.
  riku.In([] { SceneObject::Create("greed")->Add<Greed>(); });
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "the song", 30);
}

TEST_F(SongHouseTest, WhoWantsTheClockWithoutEndStopsNoSong) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  for (Visitor* one : {&mio, &riku}) Weather(*one) = {.Delay = 0.04};
  WaitToSee(riku, mio);
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "the song", 30);
  // Joins her session by its name without a whole app behind it, so the test can send single
  // messages that an app would not.
  Stranger greedy(Town(), mio.UserId, Sessions(mio).Runner()->Session().Name);
  greedy.TakeBody();
  const auto& clock = *riku.GetApp().Scenes().FindFirst<NetworkKaraokeLyricTimeSynchronizer>();
  riku.Until([&] { return clock.DrawTime() > 0; }, "the first words", 30);
  const std::int64_t start = clock.DrawTime();
  for (int tenths = 0; tenths < 200; ++tenths) {
    greedy.Live(0.1);
    // Asks for 19 ids without knowing which of them is the clock, and so hits the others too.
    for (ReplicatedObjectId object = 1; object < 20; ++object)
      greedy.Say(Messages::RequestAuthority{.Object = object, .IsForChange = true});
    riku.Step(0.1);
    EXPECT_TRUE(riku.In([&] { return clock.IsMoving(); }));
  }
  // 200 steps of 0.1 s are 20 s, and the words have to have moved by 20,000 ms, give or take 500.
  // Many short halts would each go unseen but would add up here.
  EXPECT_NEAR(clock.DrawTime() - start, 20'000, 500);
}

TEST_F(SongHouseTest, OnlyWhoseTurnItIsHasAResultToShareAndTheCityConfirmsIt) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  mio.Until([&] { return Sings(mio); }, "the song", 30);

  KaraokeSongSaveResultResponseResult result;
  auto& place = result.RankingAround.Edit().emplace_back();
  // Holds a colon and an escape sequence, both of which a careless way through the chat command
  // could split or decode. It has to arrive letter for letter.
  place.CharacterName = "a:b%3Ac";
  place.IconPath = "http://elsewhere.example/pictures/a.png";
  const auto share = [&](Visitor& from) {
    from.In([&] {
      SendCommandProcessor::Send(CommandCodes::KaraokeSongResultShare, CommandCodes::Everybody,
                                 {ToJson(result), "87.5"});
    });
    from.Step(1);
  };
  const auto listen = [&](Visitor& person, std::vector<KaraokeSongModelBase::ShownResult>& heard) {
    person.In([&] {
      SongRoomOf(person).SongModel()->OnShowResultView().Subscribe(
          &SongRoomOf(person), [&heard](const auto& shown) { heard.push_back(shown); });
    });
  };
  std::vector<KaraokeSongModelBase::ShownResult> mios, rikus;
  listen(mio, mios);
  listen(riku, rikus);
  const auto confirm = [&](const Visitor& singer) {
    Town().Relay().ConfirmSongResult(singer.UserId, "a song", true, {result, 87.5f});
  };
  // His result is confirmed by the city, but it is not his turn, so his share must not be shown.
  // Next comes the reverse case: her turn, but nothing confirmed yet.
  confirm(riku);
  share(riku);
  EXPECT_TRUE(mios.empty()) << "he has not sung";
  share(mio);
  EXPECT_TRUE(rikus.empty()) << "the city knows of no result";
  confirm(mio);
  // Sent twice, to be shown once. Only now do both conditions hold, the turn and the confirmation.
  for (int times = 0; times < 2; ++times) share(mio);
  ASSERT_EQ(rikus.size(), 1u);
  // 87.5 has an exact binary form, so the value can travel as text and still be compared without a
  // tolerance.
  EXPECT_EQ(rikus[0].Score, 87.5f);
  EXPECT_EQ(rikus[0].Result.RankingAround.at(0).CharacterName, "a:b%3Ac");
  // The path is kept, but the host is replaced by the one from the listener's own settings.
  EXPECT_EQ(rikus[0].Result.RankingAround.at(0).IconPath,
            riku.In([] { return ZorvanServiceSettings::Current().S3Url; }) + "/pictures/a.png")
      << "no singer chooses whom all others call";
}

TEST_F(SongHouseTest, ATestOfTheMicrophoneThatComesTooLateLeavesTheSongAlone) {
  Visitor& mio = Arrive({}, LargeRoom);
  const auto songs = mio.In([] { return MasterDataManager::Current().KaraokeSong->GetOpenSongs(); });
  // The city's answer, and the song itself.
  const std::string late[] = {"/karaoke/micTest/start", SongPath(*songs.back()) + ".ogg"};
  // The test can be held up at two points, the answer of the city and the file of the song, so
  // each gets a round. The queue has to be empty at the end of the first for the second to begin
  // alike.
  for (const std::string& path : late) {
    Town().Script().Once(path, CityScript::Late(12));
    mio.In([&] {
      KaraokeRoomMainView& room = SongRoomOf(mio);
      room.TestMicModel()
          .StartTestAsync(*room.SongModel()->SongSetting(), *songs.back(), false, 0, 0, {})
          .Forget();
    });
    Reserve(mio);
    mio.Until([&] { return Sings(mio); }, "her song", 30);
    // The delay is 12 s and was running before the song began, so after these 15 s the late answer
    // has certainly come. The checks that follow look for its traces in the song, the machine, the
    // texts and the side panel.
    mio.Step(15);
    EXPECT_TRUE(Sings(mio)) << path;
    EXPECT_TRUE(MachineOf(mio, "MicTestKaraoke").DidFinishPlayer()) << path;
    EXPECT_FALSE(mio.IsTextShown("再生に失敗")) << path;
    EXPECT_TRUE(SongRoomOf(mio).IsSinging()) << path;
    EXPECT_EQ(SongRoomOf(mio).SidePanel().CurrentViewType(), KaraokeContentViewType::SongView);
    mio.In([&] { SongRoomOf(mio).SongModel()->SkipAsync().Forget(); });
    mio.Until([&] { return SongRoomOf(mio).Reservations().AllReservations().empty(); }, "its end", 20);
  }
}

TEST_F(SongHouseTest, NoSingerKeepsTheOthersLoadingOrReadingNotices) {
  Visitor& mio = Arrive({}, LargeRoom);
  Visitor& riku = Arrive({.Name = "リク"}, LargeRoom);
  WaitToSee(riku, mio);
  Reserve(mio);
  riku.Until([&] { return SongRoomOf(riku).SongModel()->IsPlaying(); }, "her song", 30);
  riku.Step(3);
  std::size_t failures = 0;
  riku.In([&] {
    SongRoomOf(riku).SongModel()->OnSongLoadFailed().Subscribe(&SongRoomOf(riku),
                                                               [&] { ++failures; });
  });
  // Remembered after the song is running, so that its first, rightful loading does not count.
  const std::size_t loaded = Asked("/karaoke/song/listen");
  for (int i = 0; i < 10; ++i) {
    mio.In([&] {
      auto& clock = *App::Current().Scenes().FindFirst<NetworkKaraokeLyricTimeSynchronizer>();
      clock
          .PlayAsync({.SingingRecordId = clock.SingingRecordId(),
                      .SingerId = mio.UserId,
                      .ReservationId = clock.ReservationId()},
                     {})
          .Forget();
      clock.BroadcastSongLoadFailedAsync().Forget();
    });
    mio.Step(0.3);
  }
  // Ten rounds send 20 messages within 3 s. Reloads and notices together may be 4 at most, so most
  // of them have to be ignored.
  EXPECT_LE(Asked("/karaoke/song/listen") - loaded + failures, 4u);
}

TEST(KaraokeRoomListTest, TheLargestRoomsComeFirstAndTheEmptierOfEqualOnes) {
  using List = KaraokeRoomListScrollController;
  const auto room = [](int id, int group, int count, int limit) {
    return KaraokeRoomListScrollItemData{
        .Id = id, .UserCount = count, .UserLimit = limit, .RoomGroupId = group};
  };
  // Room 2 with 1 of 6 places taken comes before room 1 with 5 of 6, though it was given later.
  // Group 1 lands at index 0 and group 2 at index 1, and a group without rooms is still there as
  // an empty list.
  const auto groups = List::SplitRoomGroup({room(3, 2, 0, 4), room(1, 1, 5, 6), room(2, 1, 1, 6)});
  ASSERT_EQ(groups[0].size(), 2u);
  EXPECT_EQ(groups[0][0].Id, 2);
  EXPECT_EQ(groups[1].at(0).Id, 3);
  EXPECT_TRUE(groups[2].empty());
  // True stands for a group whose rooms are all taken, as with 6 of 6 below, and not for a group
  // without rooms. A list with free places gives false as well.
  EXPECT_FALSE(List::CheckRoomEmpty(groups[2]));
  EXPECT_FALSE(List::CheckRoomEmpty(groups[0]));
  EXPECT_TRUE(List::CheckRoomEmpty({room(1, 1, 6, 6)}));
}

class LostTerminalTest : public PlaceTest {
 protected:
  // The terminal that stands there leads into no room.
  LostTerminalTest()
      : PlaceTest([](AllMasterdata& master) {
          MasterKaraokeTerminal& terminal = master.MasterKaraokeTerminals.Edit()[0];
          // Moves the first terminal into the test's own area, so it is set up as soon as somebody
          // arrives there.
          terminal.AreaId = TestPlace;
          terminal.AssetId = "NPC/lantern.thing";
        }) {}
};

TEST_F(LostTerminalTest, KeepsNobodyOutOfItsPlace) {
  // Exactly one failure is reported, and the arrival succeeds all the same. The exchange takes the
  // list out and leaves an empty one, so the expected failure does not stay with the visitor.
  EXPECT_EQ(std::exchange(Arrive().Failures, {}).size(), 1u);
}

}  // namespace
}  // namespace Zorvan
