/*
 * Drives simulated visitors through a building's lobby, its live rooms, the performers' own
 * furnished rooms and an open studio, and checks what each of them sees. The visitors share one
 * town, so what one does inside Await or In reaches the others through its city and relay, after
 * time has been stepped or waited for. The usual path is to sign in, take a room with Register and
 * go there with EnterRoom, which needs the BuildingArea that Register brings back. Rooms are
 * handed out in order of registration, so the expected numbers depend on who registers first.
 */
#include <filesystem>
#include <fstream>

#include "app/api/facade/NetworkClientArea.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/area/AreaRecords.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverStreamRecords.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/npc/people/NPCController.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/room/data/LiverCustomRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/user/UserSettings.h"
#include "app/world/building/BuildingAreaExtensions.h"
#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "app/world/interactables/kinds/InteractableLamp.h"
#include "app/world/livers/LiverSessionManager.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/performers/CityPerformers.h"
#include "city/relay/Relay.h"
#include "engine/graphics/Texture.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/store/Database.h"
#include "engine/ui/RawImage.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tests/support/TemporaryFolder.h"
#include "tour/HomeSteps.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"

namespace Zorvan {

namespace {

// Keeps no state of its own. The helpers are static and work on the visitor they are given, while
// the town and the sign-ins come from PlaceTest.
class BuildingSceneTest : public PlaceTest {
 protected:
  BuildingSceneTest()
      : PlaceTest([](AllMasterdata& master) {
          // Lobby and stream rooms are built from the same small scene, so positions and doors in
          // the tests below refer to that one layout.
          master.MasterBuildingSettings.Edit()[0].EntranceAssetId = "area/test.scene";
          master.MasterStreamRoomSettings.Edit()[0].AssetId = "area/test.scene";
          master.MasterLiveRooms = {{.Id = 1,
                                     .Name = "",
                                     .LiveRoomAreaId = 103,
                                     .LiveRoomOpenSpanGroupId = 1,
                                     .EntrancePortalAssetId = "",
                                     .ExitPortalAssetId = "",
                                     .ExitPortalText = ""}};
          master.MasterLiveRoomOpenSpans = {
              {1, 1, {}, {}, DateTime(2099, 1, 1), DateTime(2099, 1, 1)}};
          // The group id is read from the first rank instead of being written out, so this row
          // goes on matching the rank if the shared masterdata changes.
          master.MasterLiverRankRoomGroups = {
              {1, master.MasterLiverRanks[0].LiverRankRoomGroupId, 1}};
        }) {}

  // Takes a room in the performer's name and returns the address the city answers with. The answer
  // is dereferenced unchecked, so it fits requests that are expected to succeed. Without a
  // customRoomId the room has a ready-made style; with one it is the performer's own furnished
  // room.
  static BuildingArea Register(Visitor& performer, const std::string& customRoomId = {}) {
    return *performer
                .Await([&] {
                  return NetworkClientLiver::Current().RequestLiverLiveRoomSetAsync(
                      {0, 1, 1, customRoomId});
                })
                .BuildingArea;
  }
  // At once, as its use does in the end.
  static void SwitchLamp(Visitor& who, bool isOn) {
    who.In([&] {
      // Picks the lamp by distance, so the visitor must already stand in a room that has one.
      // OnSwitched is published by hand beside SetIsOn, so that its subscribers hear of the change
      // without the visitor having to walk up and use the lamp.
      auto& lamp = Nearest<InteractableLamp>(who);
      lamp.SetIsOn(isOn);
      lamp.OnSwitched.Publish(isOn);
    });
  }
  // Furnished by herself.
  static BuildingArea RegisterOwnRoom(Visitor& performer) {
    // ActiveRoomId is read after InitializeAsync has finished, since the id passed to Register has
    // to come from the loaded rooms.
    const auto rooms = RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
    performer.Await([&] { return rooms->InitializeAsync(); });
    return Register(performer, rooms->ActiveRoomId);
  }
  // Valid while the visitor is in a building; elsewhere FindFirst has no BuildingScene to give and
  // the dereference fails.
  static BuildingScene& SceneOf(Visitor& visitor) {
    return *visitor.GetApp().Scenes().FindFirst<BuildingScene>();
  }
  // Apps ask for one every two minutes.
  static void WaitForNewLayout(Visitor& visitor) {
    // The limit of 130 seconds is one full interval of 120 plus ten to spare, because the save may
    // fall just after an app has asked.
    visitor.Until([&] { return visitor.IsTextShown("レイアウトの更新"); }, "the new layout", 130);
  }
};

TEST_F(BuildingSceneTest, AVisitorIsAnnouncedAndLeavesToTheDoorOfTheRoom) {
  Visitor& mio = Out.SignIn();
  // ソラ registers first and takes room 101, so ユナ gets 102, the number checked further down.
  Register(Out.SignIn({.Name = "ソラ", .IsPerformer = true}));
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const BuildingArea room = Register(yuna);
  EnterRoom(yuna, room);
  EXPECT_EQ(yuna.Find("exitButton"), nullptr);
  Visitor& master = Out.SignIn({.Name = "係", .IsGameMaster = true});
  // Stealth is set before the master enters; set afterwards, it would come too late to keep the
  // arrival quiet.
  master.In([] { UserSettings::Current().IsStealthState.Set(true); });
  EnterRoom(master, room);
  yuna.Step(1);
  EXPECT_FALSE(yuna.IsTextShown("入室しました"));

  // Whatever picture somebody has chosen for themselves.
  Town().Edit([&](Database& db) {
    // The picture is stored at 2000 by 1000, and the panel is expected to show it 320 wide, so it
    // has to be scaled down on its way there.
    db.Run("INSERT INTO pictures (character_id, name, bytes) VALUES (?, 'me.png', ?)",
           mio.CharacterId, Texture(2000, 1000).EncodePng());
    db.Run("UPDATE characters SET icon = 'me.png' WHERE character_id = ?", mio.CharacterId);
  });
  mio.Await([&] { return BuildingAreaTransitionUtil::ToBuildingAreaAsync(room); });
  yuna.WaitForText("入室しました");
  EXPECT_EQ(yuna.Find<RawImage>("EventNotificationPanel/iconImage")->GetTexture()->Width(), 320);
  EXPECT_EQ(yuna.TextOf("EventNotificationPanel/messageText"), "ミオ");
  yuna.Step(2.2);
  EXPECT_FALSE(yuna.IsTextShown("入室しました"));
  // Breaks ユナ's session with an error and lets it come back. She then meets ミオ as a member anew,
  // which must not count as an arrival.
  yuna.Await(
      [] { return LiveSessionManager::Instance()->DisconnectAsync(SessionShutdownReason::Error); });
  yuna.Step(2);
  EXPECT_FALSE(yuna.IsTextShown("入室しました")) << "ミオ was there all along";
  EXPECT_EQ(PlayerDataManager::Current().CurrentBuildingArea()->RoomNumber, 102);

  mio.Await([&] { return SceneOf(mio).LeaveRoomAsync(); });
  mio.WaitForArrival();
  EXPECT_EQ(SceneOf(mio).buildingArea().RoomNumber, 100);
  // Within half a metre of the door that belongs to the room she left, not at the general entrance
  // of the lobby.
  EXPECT_LT((mio.Position() - Vector3{4.1f, 0, -4}).Length(), 0.5f);
  EXPECT_EQ(SoundManager::Current().Bgm().CurrentKey(), "Riverside");

  const auto lobby = mio.Await([&] {
    return BuildingAreaExtensions::GetBuildingRoomWithFloorDataAsync(SceneOf(mio).buildingArea());
  });
  std::vector<std::int32_t> doors;
  for (const BuildingDoor& door : lobby->GetBuildingFloorPortals())
    doors.push_back(door.AreaPortal->Id);
  // Vectors compare element by element, so the order of the doors counts too: 40 is expected last,
  // not first.
  EXPECT_EQ(doors, (std::vector{41, 42, 45, 46, 40}));
}

TEST_F(BuildingSceneTest, OnASlowLineOnlyNewcomersAreAnnounced) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const BuildingArea room = Register(yuna);
  EnterRoom(yuna, room);
  // Answers to the mute check come late from here on, so members become fully known some time
  // after they are met. An announcement that merely waited for that answer would take ユナ for a
  // newcomer.
  Town().Script().Always("/character/checkIsMute", CityScript::Late(1));
  Visitor& mio = Out.SignIn();
  EnterRoom(mio, room);
  const auto isAnybodyAnnounced = [&] {
    // Thirty steps of a tenth make three seconds. The text is looked for after each step because a
    // notice goes away by itself, and one look at the end could miss it.
    for (int tenths = 0; tenths < 30; ++tenths) {
      mio.Step(0.1);
      if (mio.IsTextShown("入室しました")) return true;
    }
    return false;
  };
  EXPECT_FALSE(isAnybodyAnnounced()) << "ユナ was there before";
  // The same question after a lost connection: ユナ is met again, and her late answer must not
  // announce her either.
  mio.Await(
      [] { return LiveSessionManager::Instance()->DisconnectAsync(SessionShutdownReason::Error); });
  EXPECT_FALSE(isAnybodyAnnounced()) << "and all along";
  EnterRoom(Out.SignIn({.Name = "ソラ"}), room);
  EXPECT_TRUE(isAnybodyAnnounced());
}

TEST_F(BuildingSceneTest, ALiveRoomHasOnePerformerWhoseStreamEverybodyHearsOf) {
  Visitor& sora = Out.SignIn({.Name = "ソラ", .IsPerformer = true});
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  // Asks for live room 1 of the masterdata above, where Register passes 0 in the first field. One
  // lambda serves both performers, so their requests are identical and differ in the sender alone.
  const auto take = [] { return NetworkClientLiver::Current().RequestLiverLiveRoomSetAsync({1}); };
  yuna.Await(take);
  yuna.GoTo(10301);
  yuna.Await([] { return NetworkClientLiver::Current().RequestLiveStreamStartAsync(); });

  const auto rooms = sora.Await([] {
    return NetworkClientArea::Current().RequestAreaLiverRoomGetAsync({101, 103});
  });
  // Two areas are asked for and one room comes back, the one ユナ has taken.
  ASSERT_EQ(rooms.size(), 1u);
  EXPECT_EQ(rooms[0].LiverCharacterName, "ユナ");
  LiverSessionManager& streams = *MainSystem::Instance()->LiverSessionManager;
  sora.Await([&] { return streams.ReloadLiversIfNeeded({}); });
  EXPECT_TRUE(streams.IsOnStreamByMasterAreaId(103));

  // ソラ now asks for the room that is already taken. Nobody awaits the answer, because the refusal
  // is read from the screen as 15302.
  take().Forget();
  sora.WaitForText("15302");
}

TEST_F(BuildingSceneTest, APerformersOwnRoomIsEnteredAnewWhenItChangesAndHasAWayOut) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const auto rooms = RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
  yuna.Await([&] { return rooms->InitializeAsync(); });
  EnterRoom(yuna, Register(yuna, rooms->ActiveRoomId));
  ASSERT_EQ(yuna.SceneName(), "Building");
  yuna.WalkTo(yuna.Position() + Vector3{0.5f, 0, 0.5f});

  // A Ref turns false once its object is gone. It is taken before the save, so that
  // EXPECT_FALSE(before) proves the scene was really built anew and not just refreshed.
  const Ref<CharacterBase> before = yuna.Player();
  const auto detail = yuna.Await([&] { return rooms->GetRoomDataAsync(rooms->ActiveRoomId); });
  // The room is saved just as it was read; the act of saving is enough to make it a new layout.
  yuna.Await([&] { return rooms->SaveRoomAsync(detail, RequestLevel::Block); });
  WaitForNewLayout(yuna);
  yuna.Tap("okButton");
  yuna.WaitForArrival();
  EXPECT_FALSE(before);

  yuna.Tap("exitButton");
  // Turning the question down keeps her in the room. The screen has to come to rest before she
  // walks, and the door then asks the same question, which is accepted this time.
  yuna.Tap("cancelButton");
  AwaitRest(yuna);
  WalkToTheDoor(yuna);
  yuna.Tap("okButton");
  yuna.WaitForArrival();
  EXPECT_EQ(SceneOf(yuna).buildingArea().RoomNumber, 100);
  EXPECT_EQ(yuna.Find("exitButton"), nullptr);
}

TEST_F(BuildingSceneTest, APerformerWhoHasFurnishedHerRoomAnewComesBackToTheNewOne) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const auto rooms = RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
  yuna.Await([&] { return rooms->InitializeAsync(); });
  EnterRoom(yuna, Register(yuna, rooms->ActiveRoomId));
  // The lamp stands for the furniture: it is there now and must be gone after InteriorItems has
  // been emptied.
  ASSERT_TRUE(yuna.GetApp().Scenes().FindFirst<InteractableLamp>());

  yuna.In([] {
    MainSystem::Instance()->SceneTransition->GoTo<MyRoomCustomizeScene>(
        std::make_shared<MyRoomCustomizeScene::SceneParams>(RoomType::LiverCustomRoom));
  });
  yuna.WaitForArrival();
  const auto detail = yuna.Await([&] { return rooms->GetRoomDataAsync(rooms->ActiveRoomId); });
  detail->InteriorItems.clear();
  yuna.Await([&] { return rooms->SaveRoomAsync(detail, RequestLevel::Block); });
  yuna.Tap("backBtn");
  yuna.WaitForArrival();
  EXPECT_FALSE(yuna.GetApp().Scenes().FindFirst<InteractableLamp>());
  yuna.Step(1);
  // She came back to the layout she saved herself, so there is nothing newer to tell her of.
  EXPECT_FALSE(yuna.IsTextShown("レイアウトの更新"));
}

TEST_F(BuildingSceneTest, WhoComesLaterSeesTheLampThatIsOnInAPerformersOwnRoom) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const BuildingArea room = RegisterOwnRoom(yuna);
  EnterRoom(yuna, room);
  // Use goes the whole way through the interaction, unlike SwitchLamp, so the result is waited
  // for.
  Use(yuna, Nearest<InteractableLamp>(yuna));
  EXPECT_SOON(yuna, Nearest<InteractableLamp>(yuna).IsOn());

  Visitor& mio = Out.SignIn();
  EnterRoom(mio, room);
  EXPECT_SOON(mio, Nearest<InteractableLamp>(mio).IsOn());

  // The master hears last that it was switched off.
  yuna.In([] { MemoryNetwork::Current().Weather().Delay = 2; });
  Visitor& riku = Out.SignIn({.Name = "リク"});
  // Not awaited, so that the lamp can be switched while he is still on his way in.
  riku.In([&] { BuildingAreaTransitionUtil::ToBuildingAreaAsync(room).Forget(); });
  mio.Until(
      [&] {
        return LiveSessionManager::Instance()->MemberManager().TryGetMember(riku.CharacterId) !=
               nullptr;
      },
      "リク");
  mio.Step(1);
  SwitchLamp(mio, false);
  // Eight seconds leave room for the delayed messages to arrive. The late "on" must not overwrite
  // the newer "off".
  riku.Step(8);
  EXPECT_FALSE(Nearest<InteractableLamp>(riku).IsOn());
}

TEST_F(BuildingSceneTest, ALampThatIsSwitchedOverADeadLineIsOnForAllAfterTheReturn) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const BuildingArea room = RegisterOwnRoom(yuna);
  EnterRoom(yuna, room);
  Visitor& mio = Out.SignIn();
  EnterRoom(mio, room);
  const auto yunaAsSeen = [&] {
    return mio.In([&] {
      return LiveSessionManager::Instance()->MemberManager().TryGetMember(yuna.CharacterId);
    });
  };
  mio.Until([&] { return yunaAsSeen(); }, "ユナ");
  // Of something else the city has heard.
  mio.In([] {
    // Gives the room a stored state that says nothing of the lamp, so ユナ comes back to a room that
    // knows some states but lacks hers.
    for (const auto& member : LiveSessionManager::Instance()->MemberManager().LocalMembers())
      LiveCustomEvent::InvokeInteractableStateEvent(member->Id(), 1, 1);
  });
  yuna.In([] { MemoryNetwork::Current().Weather().IsCut = true; });
  // Switched after the line is cut, so the change exists in ユナ's app alone until she returns.
  SwitchLamp(yuna, true);
  mio.Until([&] { return !yunaAsSeen(); }, "the loss", 20);
  // ミオ has heard nothing yet. This also shows that the lamp was not on from the start, without
  // which the last check would prove nothing.
  EXPECT_FALSE(Nearest<InteractableLamp>(mio).IsOn());
  yuna.In([] { MemoryNetwork::Current().Weather().IsCut = false; });
  mio.Until([&] { return yunaAsSeen(); }, "the return", 60);
  EXPECT_SOON(mio, Nearest<InteractableLamp>(mio).IsOn());
}

TEST_F(BuildingSceneTest, WhoSwitchesALampThatAnotherIsUsingSeesItAsAllDo) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const BuildingArea room = RegisterOwnRoom(yuna);
  EnterRoom(yuna, room);
  Visitor& mio = Out.SignIn();
  EnterRoom(mio, room);
  Use(mio, Nearest<InteractableLamp>(mio));
  // ミオ must be in the middle of her use before ユナ switches, or there would be nothing to collide
  // with.
  EXPECT_SOON(mio, mio.Player()->IsObjectInteracting());
  SwitchLamp(yuna, true);
  // SwitchLamp had set the lamp on at once in ユナ's app, so finding it off means that her switch
  // was taken back. It comes on for both when ミオ's use ends.
  EXPECT_SOON(yuna, !Nearest<InteractableLamp>(yuna).IsOn());
  EXPECT_SOON(mio, Nearest<InteractableLamp>(mio).IsOn());
  EXPECT_SOON(yuna, Nearest<InteractableLamp>(yuna).IsOn());
}

TEST_F(BuildingSceneTest, AStateThatSomebodyMadeUpLeavesTheLampAlikeForAll) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const BuildingArea room = RegisterOwnRoom(yuna);
  EnterRoom(yuna, room);
  Visitor& mio = Out.SignIn();
  EnterRoom(mio, room);
  // Read from the room instead of assumed, so the test holds whether the lamp is built on or off.
  const bool isBuiltOn = Nearest<InteractableLamp>(yuna).IsOn();
  SwitchLamp(yuna, !isBuiltOn);
  EXPECT_SOON(mio, Nearest<InteractableLamp>(mio).IsOn() != isBuiltOn);
  mio.In([&] {
    // Sends through ミオ's own member and for the real lamp id, so the made-up state 12345 is the
    // one thing wrong with the message. front() needs her to be connected already.
    const auto body = LiveSessionManager::Instance()->MemberManager().LocalMembers().front();
    const std::int32_t lamp = Nearest<InteractableLamp>(mio).InteractableId;
    LiveCustomEvent::InvokeInteractableStateEvent(body->Id(), lamp, 12345);
  });
  mio.Step(1);
  Visitor& riku = Out.SignIn({.Name = "リク"});
  EnterRoom(riku, room);
  riku.Step(3);
  // Compares two apps and not a fixed value: リク has what the room tells a latecomer, ユナ what she
  // lived through, and both must agree.
  EXPECT_EQ(Nearest<InteractableLamp>(riku).IsOn(), Nearest<InteractableLamp>(yuna).IsOn());
}

TEST_F(BuildingSceneTest, AfterARestartALampStandsAsItWasSeenLastWhoeverIsBackFirst) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const BuildingArea room = RegisterOwnRoom(yuna);
  EnterRoom(yuna, room);
  Visitor& mio = Out.SignIn();
  EnterRoom(mio, room);
  const auto cut = [](Visitor& who, bool isCut) {
    who.In([isCut] { MemoryNetwork::Current().Weather().IsCut = isCut; });
  };
  const auto isThere = [](Visitor& who) {
    // Having local members of one's own is taken as being connected, so this turns false on a loss
    // and true again on the return.
    return who.In(
        [] { return !LiveSessionManager::Instance()->MemberManager().LocalMembers().empty(); });
  };
  SwitchLamp(yuna, true);
  EXPECT_SOON(mio, Nearest<InteractableLamp>(mio).IsOn());
  // ミオ is cut off while the lamp is on and misses the switch that follows. Her last knowledge is
  // "on", ユナ's is "off", and ユナ's is the newer.
  cut(mio, true);
  SwitchLamp(yuna, false);
  yuna.Step(0.5);

  cut(yuna, true);
  // Drops the relay's connections while both lines are cut, so neither can return before her own
  // line is restored.
  Town().Relay().DropAll();
  mio.Until([&] { return !isThere(mio) && !isThere(yuna); }, "the loss", 20);
  cut(mio, false);
  mio.Until([&] { return isThere(mio); }, "the first to be back", 40);
  // ミオ is alone with her old knowledge, so "on" is right for now. It must give way when ユナ brings
  // the later "off", although ミオ was back first.
  EXPECT_TRUE(Nearest<InteractableLamp>(mio).IsOn());
  cut(yuna, false);
  yuna.Until([&] { return isThere(yuna); }, "the return", 40);
  for (Visitor* one : {&mio, &yuna}) EXPECT_SOON(*one, !Nearest<InteractableLamp>(*one).IsOn());
}

TEST_F(BuildingSceneTest, WhoIsTakenAwayUnderTheNoticeOfANewLayoutDoesNotComeBack) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const auto rooms = RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
  yuna.Await([&] { return rooms->InitializeAsync(); });
  EnterRoom(yuna, Register(yuna, rooms->ActiveRoomId));
  const auto detail = yuna.Await([&] { return rooms->GetRoomDataAsync(rooms->ActiveRoomId); });
  yuna.Await([&] { return rooms->SaveRoomAsync(detail, RequestLevel::Block); });
  WaitForNewLayout(yuna);

  SubscriptionBag bag;
  int changes = 0;
  // Subscribed after she has entered the room, so the count begins with the departure below.
  MainSystem::Instance()->SceneTransition->OnSceneChangeStarted.Subscribe(bag, [&] { ++changes; });
  yuna.GoTo(TestPlace);
  yuna.Step(3);
  // One change is the departure itself. A second would mean that the open notice had pulled her
  // back into the room.
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(yuna.SceneName(), "City");
}

TEST_F(BuildingSceneTest, AViewerIsLedToTheLobbyWhenThePerformerGivesTheRoomUp) {
  Visitor& mio = Out.SignIn();
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  EnterRoom(mio, Register(yuna));
  // ユナ has taken the room but never entered it. More than half a minute passes without ミオ being
  // sent away, so holding the room is enough.
  mio.Step(32);
  EXPECT_EQ(SceneOf(mio).buildingArea().RoomNumber, 101);

  yuna.Await([] { return NetworkClientLiver::Current().RequestLiverLiveRoomUnSetAsync(); });
  mio.Until([&] { return mio.IsTextShown("配信エリアを退出しました"); }, "the notice", 40);
  // By the time the notice can be read, ミオ already stands in the lobby.
  EXPECT_EQ(SceneOf(mio).buildingArea().RoomNumber, 100);

  // A lobby has no performer, and nobody is sent out of it for that.
  const Ref<CharacterBase> inTheLobby = mio.Player();
  mio.Tap("okButton");
  mio.Step(35);
  // The same character is still alive, so the lobby was neither left nor loaded again in those 35
  // seconds.
  EXPECT_TRUE(inTheLobby);
}

// The city gives such a room the first style, which nobody sees there.
TEST_F(BuildingSceneTest, AViewerLeavesTheStyleThatThePerformersOwnRoomHasReplaced) {
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const auto rooms = RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
  yuna.Await([&] { return rooms->InitializeAsync(); });
  const std::string ownRoom = rooms->ActiveRoomId;
  const BuildingArea room = Register(yuna);
  Visitor& mio = Out.SignIn();
  EnterRoom(mio, room);
  yuna.Await([] { return NetworkClientLiver::Current().RequestLiverLiveRoomUnSetAsync(); });
  // The address is the same as before, so a viewer who compared addresses alone would notice
  // nothing. ミオ has to leave because what the room contains is different.
  ASSERT_EQ(Register(yuna, ownRoom), room);
  mio.Until([&] { return mio.IsTextShown("配信エリアを退出しました"); }, "the notice", 40);
}

TEST_F(BuildingSceneTest, SomebodySellsPresentsInALounge) {
  Visitor& mio = Out.SignIn();
  EnterRoom(mio, Register(Out.SignIn({.Name = "ユナ", .IsPerformer = true})));
  const Vector3 keeper = Nearest<NPCController>(mio).Owner()->Position();
  // She stands diagonally off the keeper, and 225 degrees turns her back along that diagonal to
  // face them.
  mio.StandAt(keeper + Vector3{1.2f, 0, 1.2f}, 225);
  mio.TapInWorld(keeper + Vector3{0, 0.8f, 0});
  // Clicks through the talk for at most ten rounds of half a second. "nextButton" is pressed when
  // it can be, as it may not be ready in every round.
  for (int i = 0; i < 10 && !mio.Find("package421"); ++i) {
    if (mio.CanPress("nextButton")) mio.Press("nextButton");
    mio.Step(0.5);
  }
  EXPECT_TRUE(mio.Find("package421"));
}

TEST_F(BuildingSceneTest, AnOpenStudioNeedsNoPerformerAndGoesToNone) {
  Visitor& mio = Out.SignIn();
  EnterLobby(mio);
  // Standing on this spot is enough to be taken into the studio; no button is pressed.
  mio.StandAt({-6.3f, 0, 8});
  mio.WaitForArrival();
  mio.Step(35);
  EXPECT_EQ(SceneOf(mio).buildingArea().RoomNumber, 105);

  std::vector<std::int32_t> taken;
  for (const char* name : {"あ", "い", "う", "え", "お"})
    taken.push_back(Register(Out.SignIn({.Name = name, .IsPerformer = true})).RoomNumber);
  // 105 is passed over: the fifth performer gets 201 on the next floor, since an open studio is
  // not handed out.
  EXPECT_EQ(taken, (std::vector{101, 102, 103, 104, 201}));
}

TEST_F(BuildingSceneTest, WhoseHoursAreOverEndsHerSongForTheGuests) {
  // Declared before performers and so destroyed after it, which keeps the program's folder in
  // place as long as performers may need it.
  const TemporaryFolder stage;
  const std::string program = stage / "app";
  // A shell script plays the performer's app and speaks through files beside it: .started when it
  // runs, .asked when it receives USR1, and it ends once .sung exists. The trap is set before
  // .started appears, so a signal sent after that cannot kill it. The sleep is short because a
  // shell runs a trap after the current command has ended.
  std::ofstream(program) << "#!/bin/sh\n"
                            "trap 'touch \"$0.asked\"' USR1\n"
                            "touch \"$0.started\"\n"
                            "until [ -e \"$0.sung\" ]; do sleep 0.01; done\n";
  std::filesystem::permissions(program, std::filesystem::perms::owner_all);
  CityPerformers performers(Town(), "", program);
  const auto isOnAir = [&] {
    // Update is what moves the performers on, so each question whether she is on air also advances
    // them.
    performers.Update();
    bool is = false;
    Town().Edit([&](Database& db) {
      is = db.Number("SELECT count(*) FROM live_areas WHERE room_number = 201") > 0;
    });
    return is;
  };
  const auto comes = [&](const char* word) {
    // Copies the full path into the predicate, which is called later, when word may no longer be
    // valid.
    return [path = program + word] { return std::filesystem::exists(path); };
  };
  Out.SetCityHour(12);
  Visitor& mio = Out.SignIn();
  ASSERT_TRUE(isOnAir());
  EnterRoom(mio, {.Id = 100'201,
                  .BuildingAreaType = EnumBuildingAreaType::STREAM_ROOM,
                  .MasterBuildingId = 1,
                  .FloorNumber = 2,
                  .RoomNumber = 201});
  // Called for its Update, not its answer: now that a guest is in the room, her app can be
  // started.
  isOnAir();
  mio.Until(comes(".started"), "her app");

  Out.SetCityHour(13);
  // Her hours have just ended. The wait that follows looks for a file and does not call Update, so
  // this call has to come first.
  EXPECT_TRUE(isOnAir());
  mio.Until(comes(".asked"), "the end of her hours");
  EXPECT_TRUE(isOnAir()) << "she sings";
  // Creating the file lets the script leave its loop. The stream ends after that, and each poll
  // runs Update until the row is gone.
  std::ofstream(program + ".sung");
  mio.Until([&] { return !isOnAir(); }, "the end of her stream");
}

TEST_F(BuildingSceneTest, WithoutAWayToTheLobbyOneGoesBackToWhereOneCameFrom) {
  Visitor& mio = Arrive();
  EnterRoom(mio, Register(Out.SignIn({.Name = "ユナ", .IsPerformer = true})));
  // Set up after she has entered and for one request only, so it is the search for the lobby that
  // finds no rooms.
  Town().Script().Once(
      "/building/roomList",
      CityScript::Json(BuildingRoomListResponse{.Rooms = std::vector<BuildingRoomData>()}));
  SceneOf(mio).LeaveRoomAsync().Forget();
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "City");
}

TEST_F(BuildingSceneTest, ARoomThatWasGivenUpIsToldOfAndNotEntered) {
  Visitor& mio = Arrive();
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const BuildingArea room = Register(yuna);
  yuna.Await([] { return NetworkClientLiver::Current().RequestLiverLiveRoomUnSetAsync(); });

  const Ref<CharacterBase> before = mio.Player();
  // Uses an address that was valid when it was handed out. The refusal shows as text, and the
  // living Ref proves that she was not moved.
  BuildingAreaTransitionUtil::ToBuildingAreaAsync(room).Forget();
  mio.WaitForText("ただいま準備中です");
  EXPECT_TRUE(before);
}

}  // namespace

}  // namespace Zorvan
