/*
 * Plays visits between people whose apps run side by side against one city: a host opens her room,
 * guests come by invitation, friend list or link, and they leave by the door, by being sent out or
 * because the room closes. AtHome puts a visitor into their own room, OpenToFirstFriend or
 * OpenByLink opens it, Follow brings a guest and CloseRoom ends the visit, in this order. Tests
 * then compare what host and guest see and what the tables of open rooms hold. What crosses the
 * line arrives later, so such checks wait with EXPECT_SOON or Until.
 */
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientMyroom.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/session/PlaceName.h"
#include "app/room/items/InteriorController.h"
#include "app/room/visit/MyRoomPublicInviteUtility.h"
#include "app/room/visit/UserRoomSceneParams.h"
#include "app/room/visit/dialogs/MyRoomPublicInviteFriendSelectDialog.h"
#include "app/social/profile/UserDialog.h"
#include "app/user/UserSettings.h"
#include "app/world/interactables/kinds/InteractableBed.h"
#include "app/world/interactables/kinds/InteractableCurtains.h"
#include "app/world/interactables/kinds/InteractableLamp.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "city/relay/Relay.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Tasks.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/render/Camera.h"
#include "engine/render/Environment.h"
#include "engine/text/Plain.h"
#include "engine/video/VideoPlayer.h"
#include "tests/app/room/RoomTest.h"
#include "tests/support/Soon.h"
#include "tour/FriendSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"

namespace Zorvan {

namespace {

// What a guest reads when the host closes the room or sends them out, and when they come after it
// has closed.
constexpr const char* Stopped = "ルーム公開を停止しました";

// Two guests fit into a room here.
class RoomVisitTest : public RoomTest {
 protected:
  RoomVisitTest()
      : RoomTest([](AllMasterdata& master) {
          // Counts the guests alone, so with the host three people fit.
          for (MasterBasic& row : master.MasterBasic.Edit()) {
            if (row.Name == "MY_ROOM_MAX_INVITE_FRIEND") row.Value = 2;
          }
        }) {}

  // Each control appears through the one before it, so the order is fixed. Opening takes the host
  // to another scene, hence the wait for an arrival before the dialog that reports the invitation
  // is closed.
  static void OpenToFirstFriend(Visitor& host) {
    for (const char* control :
         {"inviteButton", "inviteFriendButton", "MyRoomPublicInviteFriendScrollItem(Clone)",
          "selectedButton", "okButton"}) {
      host.Tap(control);
    }
    host.WaitForArrival();
    host.WaitForText("招待完了");
    host.Tap("okButton");
  }
  std::string OpenByLink(Visitor& host) {
    for (const char* control : {"inviteButton", "inviteShareButton"}) host.Tap(control);
    return CopyLink(host);
  }
  // The deep link that the copied link leads to.
  std::string CopyLink(Visitor& host) {
    host.Tap("linkCopyButton");
    AwaitRest(host);
    std::string link = host.In([] { return Input::Current().Clipboard(); });
    host.Tap("closeButton");
    // The copied link is redirected twice; each request goes to the city directly, and its
    // Location header is the address for the next hop.
    for (int hop = 0; hop < 2; ++hop) {
      link = Town().Handle({.Method = "GET", .Url = link}).Headers.Get("Location");
    }
    return link;
  }
  // Only starts the journey, for tests that have to answer a question on the way; Follow also
  // waits for the arrival.
  static void SetOut(Visitor& guest, const std::string& link) {
    guest.In([&] {
      MainSystem::Instance()->SceneTransition->GoTo("UserRoom",
                                                    UserRoomSceneParams::FromLink(link));
    });
  }
  static void Follow(Visitor& guest, const std::string& link) {
    SetOut(guest, link);
    guest.WaitForArrival();
  }
  static void CloseRoom(Visitor& host) {
    host.Tap("exitButton");
    host.Tap("okButton");
    host.WaitForArrival();
    SettleAtHome(host);
  }
  // Commands such as KICK and ROOM_CLOSE travel as chat messages, so this can send them from a
  // host or from a guest.
  static void Say(Visitor& sender, const std::string& message) {
    sender.In([&] {
      LiveSessionManager::Instance()->Chat().Send(
          {.SenderId = sender.CharacterId, .Message = message}, false);
    });
  }
  // After the host has used the switch.
  static void ExpectSameLight(Visitor& host, Visitor& guest) {
    auto* lamp = First<InteractableLamp>(host);
    // The wanted state is the opposite of the present one, so a guest whose lamp merely stays as
    // it was does not pass.
    const bool isOn = !lamp->IsOn();
    host.In([&] { lamp->SetIsOn(isOn); });
    EXPECT_SOON(host, First<InteractableLamp>(guest)->IsOn() == isOn);
  }
  // The account's other phone opens or closes the room with a password of its own.
  static void FromAnotherPhone(Visitor& host, EnumMyroomVisibility visibility) {
    // OrNone turns a refusal into an empty answer, because with a password other than the host's a
    // request to close is expected to do nothing.
    host.Await([visibility] {
      return OrNone(NetworkClientMyroom::Current().RequestMyRoomPublicSetVisibility(
                        Rooms().ActiveRoomId, visibility, "its own", RequestLevel::Silent, true),
                    {});
    });
  }
  // Until the work is done and the line is there again.
  void WhileCutOff(Visitor& visitor, const std::function<void()>& work) {
    NetworkWeather& weather =
        visitor.In([]() -> NetworkWeather& { return MemoryNetwork::Current().Weather(); });
    // The line is cut before the relay drops everybody, otherwise this visitor could be back
    // before the work begins. The others lose their connection too but are free to return at once.
    weather.IsCut = true;
    Town().Relay().DropAll();
    work();
    weather.IsCut = false;
  }
  // Counts the members as this visitor's app knows them, including the visitor: 1 means alone in
  // the room, 0 that the connection is lost.
  static std::size_t Company(Visitor& visitor) {
    return visitor.In(
        [] { return LiveSessionManager::Instance()->MemberManager().AllMembers().size(); });
  }
};

TEST_F(RoomVisitTest, AnInvitedFriendComesAndGoesHomeWhenTheRoomCloses) {
  Visitor& mio = AtHome({.Name = "<b>ミオ"});
  Visitor& riku = AtHome({.Name = "リク"});
  Befriend(mio, riku);
  mio.Tap("lightButton/button");
  OpenToFirstFriend(mio);
  riku.WaitForText("マイルームに招待されました");
  const auto rooms = riku.Await(
      [] { return NetworkClientMyroom::Current().RequestMyRoomPublicGetJoinableList(); });
  riku.In([&] {
    UserDialog::Open({.CharacterId = mio.CharacterId, .MyroomJoinableRoom = rooms[0]});
  });
  riku.Tap("joinRoomButton");
  riku.WaitForArrival();
  AwaitRest(riku);

  EXPECT_FALSE(riku.IsTextShown("マイルームに招待されました")) << "the guest is there";
  EXPECT_EQ(Company(mio), 2u);
  EXPECT_EQ(riku.Find<Text>("hostRoomNameText")->GetText(), Plain("<b>ミオ's ROOM"));
  EXPECT_EQ(riku.Find("exitButton"), nullptr);
  EXPECT_EQ(RoomOf(riku).RoomDetail->Attribute, RoomAttribute::Guest);
  EXPECT_EQ(RoomOf(riku).Interiors.size(), RoomOf(mio).Interiors.size());
  // The tap on the light button came before the opening, so the guest's copy of the room has to
  // carry it.
  EXPECT_EQ(RoomOf(riku).LightIntensityLevel(), LightIntensityLevel::Mid);
  EXPECT_EQ(riku.Await([] {
                  return NetworkClientMyroom::Current().RequestMyRoomPublicGetJoinableList();
                })[0]
                .Participants,
            2);

  // The host reports once a minute that she is there, so 60 seconds add one request.
  const std::size_t beats = Asked("/myroom/hostHeartbeat");
  mio.Step(60);
  EXPECT_EQ(Asked("/myroom/hostHeartbeat"), beats + 1);

  CloseRoom(mio);
  EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 0);
  riku.WaitForText(Stopped);
  riku.Tap("okButton");
  riku.WaitForArrival();
  EXPECT_EQ(riku.SceneName(), "MyRoom");
}

TEST_F(RoomVisitTest, TheDoorLetsOutWhoMeansItAndClosesTheRoomBehindItsHost) {
  Visitor& mio = AtHome({.Name = "さくらもちといぬとねこすき"});
  const std::string link = OpenByLink(mio);
  Visitor& riku = AtHome({.Name = "リク"});
  Follow(riku, link);
  EXPECT_GE(riku.Find<Text>("hostRoomNameText")->Layout().FontSize(), 25) << "legible";
  const Vector3 start = riku.Position();
  WalkToTheDoor(riku);
  riku.Tap("cancelButton");
  // Walks away after declining, since the door asks when somebody comes up to it and goOut has to
  // approach it anew.
  riku.WalkTo(start);
  // Guest and host meet different questions at the same door, then both the one about the
  // download. With the host's yes the room is closed as well.
  const auto goOut = [](Visitor& person, std::string_view question) {
    WalkToTheDoor(person);
    person.WaitForText(question);
    person.Tap("okButton");
    person.WaitForText("ダウンロード");
    person.Tap("okButton");
    person.WaitForArrival();
    EXPECT_EQ(person.SceneName(), "City");
  };
  goOut(riku, "退出しますか");
  EXPECT_SOON(mio, Company(mio) == 1);
  goOut(mio, "公開を終了しますか");
  EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 0);
}

TEST_F(RoomVisitTest, AHostIsAskedFirstWhicheverWaySheTakes) {
  Visitor& mio = AtHome();
  Visitor& riku = AtHome({.Name = "リク"});
  Befriend(mio, riku);
  OpenByLink(mio);
  OpenToFirstFriend(riku);
  const auto goHome = [&] { OpenMenu(mio, "SideMenuMyRoomButton"); };
  const auto visitRiku = [&] {
    OpenFriendList(mio);
    mio.Tap("buttonJoinRoom");
  };
  const auto answer = [&](const char* button) {
    mio.WaitForText("公開を終了しますか");
    mio.Tap(button);
  };
  // Both ways are first declined, and both rooms have to be open still: two rows, hers and Riku's.
  for (const std::function<void()>& leave : {std::function(goHome), std::function(visitRiku)}) {
    leave();
    answer("cancelButton");
    AwaitRest(mio);
    EXPECT_EQ(mio.SceneName(), "UserRoom");
    EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 2);
  }
  // The friend list has stayed open since the declined visit. This time her own room closes and
  // one row is left; as Riku's guest she then goes home without any question.
  mio.Tap("buttonJoinRoom");
  answer("okButton");
  mio.WaitForArrival();
  EXPECT_TRUE(mio.IsTextShown("リク's ROOM"));
  EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 1);
  goHome();
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "MyRoom") << "a guest disturbs nobody";
}

TEST_F(RoomVisitTest, AHostWhoIsSentHomeIsAskedNoLonger) {
  Visitor& mio = AtHome();
  OpenByLink(mio);
  mio.Tap("exitButton");
  mio.WaitForText("公開を終了しますか");
  // The other phone takes the room over while the question is still open. Nobody will answer it,
  // so it has to vanish with the scene.
  FromAnotherPhone(mio, EnumMyroomVisibility::SECURED);
  mio.WaitForArrival();
  AwaitRest(mio);
  EXPECT_EQ(mio.SceneName(), "MyRoom");
  EXPECT_FALSE(mio.IsTextShown("公開を終了しますか"));
}

TEST_F(RoomVisitTest, ALinkLetsInUntilTheRoomIsFullOrOpenedAnew) {
  Visitor& mio = AtHome({.Name = "ミオ & Co"});
  const std::string link = OpenByLink(mio);
  EXPECT_EQ(UserRoomSceneParams::FromLink(link), nullptr);

  Visitor* guest = nullptr;
  for (const char* name : {"リク", "ソラ", "ハナ"}) {
    // Two of the three fit. After the loop, guest is the third, who was turned away and stays at
    // home.
    guest = &AtHome({.Name = name});
    Follow(*guest, link);
    if (guest->SceneName() == "UserRoom") EXPECT_TRUE(guest->IsTextShown("ミオ & Co's ROOM"));
  }
  EXPECT_EQ(Company(mio), 3u);
  EXPECT_EQ(guest->SceneName(), "MyRoom");
  guest->WaitForText("人数制限");
  guest->Tap("okButton");

  CloseRoom(mio);
  // Each opening makes a link of its own, so the former one does not lead into the room that is
  // open now.
  EXPECT_NE(OpenByLink(mio), link);
  Follow(*guest, link);
  guest->WaitForText("ルーム公開を停止しました");
  EXPECT_EQ(guest->SceneName(), "MyRoom");
}

TEST_F(RoomVisitTest, NobodyArrivesBetweenSomebodyAndTheirCamera) {
  Visitor& mio = AtHome();
  const std::string link = OpenByLink(mio);
  const Vector3 ahead = mio.Player()->Owner()->Rotation() * Vector3{0, 0, 1};
  // She stands 1.2 ahead of where she arrived, so a guest at the same arrival point would be right
  // behind her back, in front of her camera.
  mio.StandAt(mio.Position() + ahead * 1.2f);
  mio.Step(1);
  Visitor& riku = AtHome({.Name = "リク"});
  Follow(riku, link);
  // Takes from the way between them the share along her view and leaves the sideways one: 2 behind
  // and 0.6 aside gives 0.6, which is enough. This needs ahead to have the length 1, as the turned
  // unit vector has.
  const Vector3 way = riku.Position() - mio.Position();
  EXPECT_GT((way - ahead * Vector3::Dot(way, ahead)).Length(), 0.5f);
}

TEST_F(RoomVisitTest, NobodyArrivesWithFurnitureRightBeforeTheirCamera) {
  Visitor& mio = AtHome();
  const std::string link = OpenByLink(mio);
  for (const float side : {0.8f, 1.5f}) {
    const Vector3 ahead = mio.Player()->Owner()->TransformPoint({side, 0, 0.9f});
    const std::string flowers = Out.Give(mio, 7013);
    // Goes into the open room's own table, since guests are shown the room from there and not from
    // room_objects.
    Town().Edit([&](Database& db) {
      db.Run("INSERT INTO open_room_objects (id, room_id, item_id, type, x, y, z, turn_x, turn_y, "
             "turn_z, direction, master_item_id) SELECT random(), room_id, ?, 3, ?, 0, ?, 0, 0, 0, 0, "
             "7013 FROM open_rooms",
             flowers, ahead.X, ahead.Z);
    });
  }
  Visitor& riku = AtHome({.Name = "リク"});
  Follow(riku, link);
  riku.Step(1);
  const Vector3 camera = riku.In([] { return Camera::Main()->Owner()->Position(); });
  EXPECT_GT(Vector3::Distance(camera, riku.Position() + Vector3{0, 1, 0}), 1.6f);
}

TEST_F(RoomVisitTest, AFriendWhoComesTooLateReadsThatTheRoomHasClosed) {
  Visitor& mio = AtHome();
  Visitor& riku = AtHome({.Name = "リク"});
  Befriend(mio, riku);
  OpenToFirstFriend(mio);
  OpenFriendList(riku);
  riku.WaitUntilReady("buttonJoinRoom");
  CloseRoom(mio);
  riku.Tap("buttonJoinRoom");
  riku.WaitForText(Stopped);
  EXPECT_FALSE(riku.IsTextShown("ErrorCode"));
  riku.Tap("okButton");
  SettleAtHome(riku);
}

TEST_F(RoomVisitTest, ARoomWhoseHostHasClosedTheAppInvitesNobodyAnyMore) {
  Visitor& mio = AtHome();
  Visitor& riku = AtHome({.Name = "リク"});
  Befriend(mio, riku);
  OpenToFirstFriend(mio);
  mio.Tap("shareButton");
  const std::string link = CopyLink(mio);
  const auto openRooms = [&] {
    return riku
        .Await([] { return NetworkClientMyroom::Current().RequestMyRoomPublicGetJoinableList(); })
        .size();
  };
  EXPECT_EQ(openRooms(), 1u);

  // Without it a phone leaves the room as it is.
  mio.In([] { MyRoomPublicInviteUtility::ResetRoomPassword(); });
  GoHome(mio);
  // The row is still there, so it is not a deletion that takes the room off the friend's list and
  // turns the link away, but the host's having left.
  ASSERT_EQ(Number("SELECT count(*) FROM open_rooms"), 1);
  EXPECT_EQ(openRooms(), 0u);
  Visitor& sora = AtHome({.Name = "ソラ"});
  Follow(sora, link);
  sora.WaitForText(Stopped);
}

TEST_F(RoomVisitTest, OnlyTheHostSendsGuestsOutAndOnlyThoseNamed) {
  Visitor& mio = AtHome();
  const std::string link = OpenByLink(mio);
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Visitor& sora = Out.SignIn({.Name = "ソラ"});
  for (Visitor* guest : {&riku, &sora}) Follow(*guest, link);

  // A guest's commands and a KICK without a name have to go unheeded. The last message is obeyed,
  // and since it was sent after the others, they have had their chance by the time Riku is
  // checked.
  Say(sora, "ROOM_CLOSE");
  Say(sora, "KICK:" + riku.CharacterId);
  Say(mio, "KICK");
  Say(mio, "KICK:" + sora.CharacterId);
  sora.WaitForText(Stopped);
  sora.Step(1);
  EXPECT_FALSE(riku.IsTextShown(Stopped));
}

TEST_F(RoomVisitTest, AMasterWhoWatchesUnseenIsNoneOfThoseInTheRoom) {
  Visitor& mio = AtHome();
  const std::string link = OpenByLink(mio);
  Visitor& master = Out.SignIn({.Name = "GM", .IsGameMaster = true});
  master.In([] { UserSettings::Current().IsStealthState.Set(true); });
  Follow(master, link);
  // Members still include the unseen master, so the app counts two; the relay's count of people by
  // place gives the host alone.
  EXPECT_EQ(Company(mio), 2u);
  const std::string room = PlaceName(PlaceKind::UserRoom, Rooms().ActiveRoomId).ToString();
  EXPECT_EQ(Town().Relay().PeopleByPlace()[room], 1);
}

TEST_F(RoomVisitTest, GuestsSeeTheHostsLampsAlsoAfterEverybodyLostTheConnection) {
  Visitor& mio = AtHome();
  const std::string link = OpenByLink(mio);
  const auto lamp = [](Visitor& visitor) { return First<InteractableLamp>(visitor); };
  const bool wasOn = lamp(mio)->IsOn();
  // Switched before the guest comes, so he has to receive the state on arrival and not as a
  // change.
  mio.In([&] { lamp(mio)->SetIsOn(!wasOn); });
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, link);
  EXPECT_EQ(lamp(riku)->IsOn(), !wasOn);

  const Vector3 place(-0.8f, 0, 0.5f);
  mio.StandAt(place);
  Town().Relay().DropAll();
  // The loss is awaited first, because right after the drop both apps may still count two and the
  // reunion would seem complete.
  mio.Until([&] { return Company(mio) < 2 && Company(riku) < 2; }, "the loss");
  mio.Until([&] { return Company(mio) == 2 && Company(riku) == 2; }, "the reunion");
  AwaitRest(mio);
  EXPECT_LT(Vector3::Distance(mio.Position(), place), 0.1f);
  mio.In([&] { lamp(mio)->SetIsOn(wasOn); });
  EXPECT_SOON(mio, lamp(riku)->IsOn() == wasOn);
  // A guest gives a missing host about a minute; 61 seconds show that this countdown ended with
  // the reunion.
  riku.Step(61);
  EXPECT_FALSE(riku.IsTextShown("ルームオーナー"));
}

TEST_F(RoomVisitTest, AGuestWhoIsBackBeforeTheHostAfterARestartWaitsInTheRoom) {
  Visitor& mio = AtHome();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, OpenByLink(mio));
  // Only the host stays cut off. The guest comes back alone and has to wait in the room until her
  // return completes the company.
  WhileCutOff(mio,
              [&] { riku.Until([&] { return Company(riku) == 1; }, "the guest's return", 20); });
  mio.Until([&] { return Company(mio) == 2 && Company(riku) == 2; }, "the reunion", 40);
  EXPECT_EQ(riku.SceneName(), "UserRoom");
}

TEST_F(RoomVisitTest, NightFallsInAnOpenRoomToo) {
  Visitor& mio = AtHome();
  OpenByLink(mio);
  Out.SetHour(19);
  EXPECT_FALSE(Environment::CurrentMood().IsNight);
  // The app takes up the new hour as its own time passes, so the mood is still that of the day
  // before this.
  mio.GetApp().Time().Advance(300);
  EXPECT_SOON(mio, Environment::CurrentMood().IsNight);
}

TEST_F(RoomVisitTest, HostAndGuestDrawTheCurtainsInTurn) {
  Visitor& mio = AtHome();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, OpenByLink(mio));
  bool isOpen = true;
  for (Visitor* user : {&mio, &riku, &mio}) {
    auto& curtains = Nearest<InteractableCurtains>(*user);
    UseFrom(*user, curtains, {0.5f, 0, -2.3f});
    isOpen = !isOpen;
    for (Visitor* one : {&mio, &riku})
      EXPECT_SOON(*user, Nearest<InteractableCurtains>(*one).IsOpen() == isOpen);
    // Steps aside, each to a side of their own, so that the place before the curtains is free for
    // the next.
    user->StandAt({user == &mio ? -1.f : 1.f, 0, 0.5f});
  }
}

TEST_F(RoomVisitTest, HostAndGuestWatchTheSameOnTheTelevision) {
  Visitor& mio = AtHome();
  // One piece that already stands in her room becomes the television, so nothing has to be placed;
  // the app knows of it after the next inventory request.
  Sql("UPDATE items SET master_item_id = 6041 WHERE item_id IN (SELECT item_id FROM room_objects "
      "WHERE room_id IN (SELECT room_id FROM rooms WHERE character_id = '" +
      mio.CharacterId + "') LIMIT 1)");
  mio.Await([] { return NetworkClientItem::Current().RequestItemInventory(); });
  const std::string link = OpenByLink(mio);
  // The film gets a start of 7 seconds, so a guest whose player began at the beginning would be
  // far outside the tolerance of 0.5.
  mio.Step(7);
  Visitor& riku = AtHome({.Name = "リク"});
  Follow(riku, link);
  const auto isOn = [](Visitor& viewer) {
    const auto* film = First<VideoPlayer>(viewer);
    return film && film->IsPlaying() && film->IsPrepared();
  };
  riku.Until([&] { return isOn(mio) && isOn(riku); }, "the film");
  riku.Step(1);
  EXPECT_NEAR(First<VideoPlayer>(mio)->Time(), First<VideoPlayer>(riku)->Time(), 0.5);

  // Whoever sits down before it hears the film alone.
  const Vector3 film = First<VideoPlayer>(mio)->Owner()->Position();
  // Stands 2 or 4 away, on the side towards the middle of the room. At 2 the background music has
  // to be silent, at 4 it plays, and the third round shows that it stops again.
  for (const float away : {2.f, 4.f, 2.f}) {
    mio.StandAt({film.X + (film.X < 0 ? away : -away), 0, film.Z});
    mio.Frames(2);
    EXPECT_EQ(mio.In([] { return SoundManager::Current().Bgm().Source()->IsPlaying(); }),
              away == 4);
  }
}

TEST_F(RoomVisitTest, ATapOnAFriendOnTheSofaOpensTheirProfile) {
  Visitor& mio = AtHome();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, OpenByLink(mio));
  Use(mio, Nearest<InteractableSeat>(mio));
  AwaitRest(mio);
  riku.StandAt({0.9f, 0, 1.3f}, 110);
  AwaitRest(riku);
  riku.Until([&] { return Sees(riku, mio); }, "Mio on the sofa");
  riku.TapInWorld(mio.Position() + Vector3(0, 0.8f, 0));
  WaitForProfile(riku);
}

TEST_F(RoomVisitTest, ATapOnTheTableIsNotForWhoStandsBehindIt) {
  Visitor& mio = AtHome();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, OpenByLink(mio));
  mio.StandAt({0.73f, 0, 1.2f});
  riku.StandAt({-0.5f, 0, -1.6f});
  riku.Until([&] { return Sees(riku, mio); }, "Mio behind the table");
  AwaitRest(riku);
  const Vector3 edge{0.55f, 0.42f, 0.6f};
  // The table is nearer than Mio and takes the tap, so no profile opens. The later tap at 0.9
  // above her feet does open it, which shows that she can be reached from here.
  riku.TapInWorld(edge);
  riku.Step(1);
  EXPECT_FALSE(riku.Find("canvasGroup/closeButton"));
  riku.TapInWorld(mio.Position() + Vector3(0, 0.9f, 0));
  WaitForProfile(riku);
}

TEST_F(RoomVisitTest, CurtainsAndLampsFollowAGuestWhoseBodyIsNotThereYet) {
  Visitor& mio = AtHome();
  const std::string link = OpenByLink(mio);
  Visitor& sora = Out.SignIn({.Name = "ソラ"});
  Follow(sora, link);
  Visitor& riku = Out.SignIn({.Name = "リク"});
  // Holds the profile back for 60 seconds, so that Riku's body is not there when the others
  // receive what he does. The weather then adds delay and lost messages for everybody.
  Town().Script().Always("/character/getProfileDetail", CityScript::Late(60));
  Follow(riku, link);
  for (Visitor* one : {&mio, &sora, &riku}) {
    one->In([] { MemoryNetwork::Current().Weather() = {.Delay = 0.15, .Loss = 0.05}; });
  }
  const bool wasOn = Nearest<InteractableLamp>(riku).IsOn();
  UseFrom(riku, Nearest<InteractableCurtains>(riku), {0.5f, 0, -2.3f});
  EXPECT_SOON(riku, !Nearest<InteractableCurtains>(riku).IsOpen());
  Use(riku, Nearest<InteractableLamp>(riku));
  const auto seesBoth = [&](Visitor& one) {
    return !Nearest<InteractableCurtains>(one).IsOpen() &&
           Nearest<InteractableLamp>(one).IsOn() != wasOn;
  };
  EXPECT_SOON(riku, seesBoth(mio) && seesBoth(sora) && seesBoth(riku));
}

TEST_F(RoomVisitTest, ALampDoesNotFlickerForAGuestWhoSwitchesItWhileTheHostSwitchesAnother) {
  Visitor& mio = AtHome();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, OpenByLink(mio));
  riku.In([] { MemoryNetwork::Current().Weather().Delay = 0.15; });
  auto& curtains = Nearest<InteractableCurtains>(mio);
  auto& lamp = Nearest<InteractableLamp>(riku);
  const bool isOn = !lamp.IsOn();
  // The two changes cross: the host alters the curtains before she can know of the lamp, so what
  // she sends may still hold its old state. The guest's lamp has to keep its own through that,
  // which is checked every 0.05 seconds for one second.
  riku.In([&] {
    lamp.SetIsOn(isOn);
    lamp.OnSwitched.Publish(isOn);
  });
  mio.In([&] { curtains.State.Set(!curtains.State.Value()); });
  for (int step = 0; step < 20; ++step) {
    mio.Step(0.05);
    ASSERT_EQ(lamp.IsOn(), isOn) << step;
  }
  EXPECT_EQ(Nearest<InteractableLamp>(mio).IsOn(), isOn);
}

TEST_F(RoomVisitTest, AGuestWaitsAMinuteForAHostWhoIsGone) {
  Visitor& mio = AtHome();
  const std::string link = OpenByLink(mio);
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, link);
  mio.Await(
      [] { return LiveSessionManager::Instance()->DisconnectAsync(SessionShutdownReason::Ok); });
  riku.Step(57);
  EXPECT_FALSE(riku.IsTextShown("ルームオーナー"));
  riku.Step(5);
  EXPECT_TRUE(riku.IsTextShown("ルームオーナー"));
  riku.Tap("okButton");
  riku.WaitForArrival();
  EXPECT_EQ(riku.SceneName(), "MyRoom");
}

TEST_F(RoomVisitTest, AHostWhoIsHomeAgainHasNoGuestsLeft) {
  Visitor& mio = AtHome();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, OpenByLink(mio));
  // Riku stays behind unaware, as after a crash of the host's app.
  mio.Await(
      [] { return LiveSessionManager::Instance()->DisconnectAsync(SessionShutdownReason::Ok); });
  CloseRoom(mio);
  EXPECT_TRUE(riku.IsTextShown(Stopped));
}

TEST_F(RoomVisitTest, AHostWhoseWayElsewhereFailsIsAtHomeAndCanOpenAnew) {
  Visitor& sora = AtHome({.Name = "ソラ"});
  const std::string closed = OpenByLink(sora);
  CloseRoom(sora);
  Visitor& mio = AtHome();
  for (const bool isClosingLost : {false, true}) {
    OpenByLink(mio);
    if (isClosingLost) {
      // Scripted after the opening, which uses the same path and would have taken the answer. It
      // makes the closing fail in the second round.
      Town().Script().Once("/myroom/setVisibility",
                           CityScript::Json(MyroomSetVisibilityResponse{
                               .ResponseCode = MyroomSetVisibilityResponseCode::_200001}));
    }
    SetOut(mio, closed);
    mio.Tap("okButton");
    mio.WaitForArrival();
    EXPECT_EQ(mio.SceneName(), "MyRoom");
    while (mio.CanPress("okButton")) {
      mio.Press("okButton");
      AwaitRest(mio);
    }
    SettleAtHome(mio);
    EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 0);
  }
}

TEST_F(RoomVisitTest, AGuestWhoseHostHasClosedMeanwhileGetsOutOfTheAvatarEditor) {
  Visitor& mio = AtHome();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, OpenByLink(mio));
  riku.In([] { MainSystem::Instance()->SceneTransition->GoTo(CreateAvatarManager::SceneName); });
  riku.WaitUntilReady("previewButton");
  CloseRoom(mio);
  riku.PressBack();
  // The editor was entered from a room that has closed since, so going back has to lead home
  // instead.
  riku.WaitForArrival();
  EXPECT_EQ(riku.SceneName(), "MyRoom");
}

TEST_F(RoomVisitTest, AllSeeTheRoomAsItStoodWhenItWasOpened) {
  Visitor& mio = AtHome();
  const auto look = [](Visitor& visitor) {
    std::map<std::string, Vector3> places;
    for (const Ref<InteriorController>& each : RoomOf(visitor).Interiors)
      places[each->ItemId] = each->Owner()->Position();
    return std::pair(places, RoomOf(visitor).RoomDetail->WallDetail.StyleId);
  };
  std::string link = OpenByLink(mio);
  const auto atOpening = look(mio);
  // By her other phone: the bed on which she lies, another wall, and a lamp elsewhere.
  const std::string bed = Nearest<InteractableBed>(mio).GetInParents<InteriorController>()->ItemId;
  // The changes go to her stored items, furniture and walls, not to the copy that was made at the
  // opening. Riku has to see that copy, the bed included.
  Sql("DELETE FROM items WHERE item_id = '" + bed + "'");
  Sql("UPDATE room_objects SET x = x + 0.1");
  Sql("UPDATE rooms SET wall_style = (SELECT max(wall_style) FROM rooms) + 1");

  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, link);
  EXPECT_EQ(look(riku), atOpening);
  ExpectSameLight(mio, riku);

  CloseRoom(mio);
  EXPECT_EQ(Number("SELECT count(*) FROM open_room_objects"), 0);
  // A new opening copies the room anew: now host and guest see the changes, and the missing bed
  // makes one piece fewer.
  link = OpenByLink(mio);
  Visitor& sora = Out.SignIn({.Name = "ソラ"});
  Follow(sora, link);
  EXPECT_EQ(look(sora), look(mio));
  EXPECT_EQ(look(sora).first.size() + 1, atOpening.first.size());
}

TEST_F(RoomVisitTest, WhoComesBackAfterALostLineHasTheViewThatTheyHad) {
  Visitor& mio = AtHome();
  OpenByLink(mio);
  mio.StandAt({-0.8f, 0, 0.5f});
  // The two headings lie 140 degrees apart, so a camera that fell back to a fixed view could not
  // pass both within 10 degrees.
  for (const float heading : {60.f, 200.f}) {
    const auto view = [&] { return mio.In([] { return Camera::Main()->Owner()->Forward(); }); };
    mio.LookTowards(mio.Position() + Quaternion::FromEuler({0, heading, 0}) * Vector3{0, 0, 9});
    const Vector3 before = view();
    Town().Relay().DropAll();
    mio.Until([&] { return Company(mio) == 0; }, "the loss");
    mio.Until([&] { return Company(mio) == 1; }, "the return");
    AwaitRest(mio);
    EXPECT_LT(Vector3::Angle(view(), before), 10) << heading;
  }
}

TEST_F(RoomVisitTest, GuestsSeeEveryLampOfAFullRoom) {
  Visitor& mio = AtHome();
  // Counts from 1 to 65 to make as many lamps; all are then placed where the first stored piece of
  // furniture stands.
  Sql("WITH RECURSIVE lamps (number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM lamps "
      "WHERE number < 65) INSERT INTO items (item_id, character_id, master_item_id, created_at) "
      "SELECT 'lamp' || number, '" +
      mio.CharacterId + "', 6005, 0 FROM lamps");
  Sql("INSERT INTO room_objects (room_id, item_id, type, x, y, z, turn_x, turn_y, turn_z, "
      "direction) SELECT room_id, items.item_id, type, x, y, z, turn_x, turn_y, turn_z, direction "
      "FROM (SELECT * FROM room_objects LIMIT 1), items WHERE items.item_id LIKE 'lamp%'");
  mio.Await([] { return NetworkClientItem::Current().RequestItemInventory(); });
  const std::string link = OpenByLink(mio);
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Follow(riku, link);
  // Keyed by InteractableId, so the maps are equal only if host and guest number their lamps
  // alike.
  const auto light = [](Visitor& one) {
    std::map<std::int32_t, bool> isOn;
    for (const InteractableLamp* lamp : one.GetApp().Scenes().FindAll<InteractableLamp>())
      isOn[lamp->InteractableId] = lamp->IsOn();
    return isOn;
  };
  ASSERT_GT(light(mio).size(), 60u);
  const auto before = light(mio);
  mio.In([] {
    for (InteractableLamp* lamp : App::Current().Scenes().FindAll<InteractableLamp>())
      lamp->SetIsOn(!lamp->IsOn());
  });
  EXPECT_SOON(mio, light(riku) == light(mio));
  EXPECT_NE(light(riku), before);
}

TEST_F(RoomVisitTest, NoMoreFriendsArePickedThanFit) {
  Visitor& mio = AtHome();
  for (const char* name : {"リク", "ソラ", "ハナ"}) Befriend(mio, Out.SignIn({.Name = name}));
  mio.Tap("inviteButton");
  mio.Tap("inviteFriendButton");
  AwaitRest(mio);
  EXPECT_FALSE(mio.CanPress("selectedButton"));

  const auto* list = mio.Find<LoopList<MyRoomPublicInviteFriendScrollItem>>("userScroll");
  const auto pick = [&](int row) {
    mio.Press(list->ItemOf(row)->Owner());
    AwaitRest(mio);
  };
  pick(0);
  pick(1);
  // Two are picked and the limit is 2, so the third row is locked. Going back and picking again
  // must not get past that either.
  EXPECT_FALSE(list->ItemOf(2)->Get<Button>()->IsInteractable());
  mio.Tap("selectedButton");
  mio.Tap("backFriendSelectButton");
  AwaitRest(mio);
  pick(0);
  pick(2);
  mio.Tap("selectedButton");
  mio.Tap("okButton");
  mio.WaitForText("招待完了");
  EXPECT_EQ(Number("SELECT count(*) FROM room_invitations"), 2);
}

TEST_F(RoomVisitTest, ARefusedOpeningLeavesTheHostAtHome) {
  Visitor& mio = AtHome();
  Town().Script().Once("/myroom/setVisibility", CityScript::Status(500));
  for (const char* control : {"inviteButton", "inviteShareButton", "okButton"}) mio.Tap(control);
  mio.Step(3);
  EXPECT_NE(mio.SceneName(), "UserRoom");
  EXPECT_EQ(Asked("/myroom/hostHeartbeat"), 0u);
}

TEST_F(RoomVisitTest, LinksAreReadPartByPart) {
  using namespace MyRoomPublicInviteUtility;
  Out.SignIn();
  EXPECT_FALSE(GetRoomInviteData(""));
  EXPECT_FALSE(GetRoomInviteData("kelmor://open?roompublic=")->RoomId);
  for (const std::string end : {"", "&more=1"}) {
    // The parts follow each other without separators, so each ends where the next key begins: room
    // is r because host= comes next. Escapes are decoded to あ while the plus sign stays, and a
    // further parameter such as &more=1 does not run into the password.
    const auto data =
        GetRoomInviteData("kelmor://open?roompublic=room=rhost=cname=%E3%81%82+bpass=p1" + end);
    EXPECT_EQ(
        std::tuple(data->RoomId, data->HostCharacterId, data->HostCharacterName, data->Password),
        std::tuple("r", "c", "あ+b", "p1"));
  }
  OpenLineApp("", "");
  OpenLineApp("", "http://a/b");
  EXPECT_EQ(Platform::Current().Device().Browser->Opened,
            std::vector<std::string>{"line://msg/text/%20http%3A%2F%2Fa%2Fb"});
}

TEST_F(RoomVisitTest, AnotherPhoneOfTheHostTakesTheRoomOverButDoesNotCloseItByComingHome) {
  Visitor& mio = AtHome();
  OpenByLink(mio);
  FromAnotherPhone(mio, EnumMyroomVisibility::CLOSED);
  EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 1);

  // With a password of its own the other phone could not close the room, but by opening it again
  // it takes it over and sends the first phone home.
  FromAnotherPhone(mio, EnumMyroomVisibility::SECURED);
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "MyRoom");
  mio.WaitForText("ほかの端末");
  mio.Tap("okButton");
  SettleAtHome(mio);
  // She comes home once more, and this must not close a room that now belongs to the other phone.
  GoHome(mio);
  EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 1);
}

TEST_F(RoomVisitTest, AHostWhoWasCutOffLeavesTheRoomToThePhoneThatHasOpenedItSince) {
  Visitor& mio = AtHome();
  OpenByLink(mio);
  // She misses the takeover and has to learn of it within 40 seconds after the line is back. Her
  // way home must leave the row alone, since it now belongs to the other phone.
  WhileCutOff(mio, [&] { FromAnotherPhone(mio, EnumMyroomVisibility::SECURED); });
  mio.Until([&] { return mio.SceneName() == "MyRoom"; }, "the way home", 40);
  mio.WaitForArrival();
  mio.Tap("okButton");
  SettleAtHome(mio);
  EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 1);
}

}  // namespace

}  // namespace Zorvan
