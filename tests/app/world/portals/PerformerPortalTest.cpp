/*
 * Follows visitors and a performer through the tower, its studios and the live room. AddVenues
 * sets the venues up in the test street, and GoLive brings in a performer who takes a room, enters
 * it and starts her stream. The other visitors then check marks, labels and where each door leads.
 * Displays that are renewed by the minute are checked after 61 seconds. PartOf and LabelOf look at
 * the first portal of a kind, so what they find depends on where the visitor stands at that
 * moment.
 */
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverStreamRecords.h"
#include "app/core/PlayerDataManager.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/people/NPCPosterController.h"
#include "app/room/data/LiverCustomRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/text/UserLanguage.h"
#include "app/world/livers/LiverSessionManager.h"
#include "app/world/portals/building/BuildingFloorPortalController.h"
#include "app/world/portals/building/BuildingPortalController.h"
#include "app/world/portals/liveroom/LiveRoomPortalController.h"
#include "tests/app/world/portals/PortalTest.h"
#include "tests/support/Soon.h"
#include "tour/ThingSteps.h"

namespace Zorvan {

namespace {

constexpr Vector3 TowerDoor{0, 0, -26}, FirstStudio{-6.3f, 0, -4}, StudioExit{0, 0, -6.3f},
    LobbyExit{0, 0, -11.2f};
// These repeat the live room's portal positions from AddVenues in whole units: 10000 there is 10
// here.
constexpr Vector3 Entrance{10, 0, 10}, Exit{0, 0, -10};

// Tower and live room come into view on the 10th, open on the 12th, close on the 14th and are gone
// on the 16th.
class PerformerPortalTest : public PortalTest {
 protected:
  PerformerPortalTest() : PortalTest(AddVenues) {}

  static void AddVenues(AllMasterdata& master) {
    master.MasterBuildings.Edit()[0].EntranceAreaId = TestPlace;
    master.MasterBuildingSettings.Edit()[0].EntranceAssetId = "area/test.scene";
    master.MasterStreamRoomSettings.Edit()[0].AssetId = "area/test.scene";
    master.MasterBuildingOpenSpans = {{1, 1, Day(10), Day(12), Day(14), Day(16)}};
    master.MasterLiveRoomOpenSpans = {{1, 1, Day(10), Day(12), Day(14), Day(16)}};
    // Its area is OtherPlace, so GoLive and the checks on arrival can use that id. Whoever leaves
    // comes out at x = 7, away from the entrance at x = 10.
    master.MasterLiveRooms = {{.Id = 1,
                               .Name = "小部屋",
                               .NameEn = "Small room",
                               .LiveRoomAreaId = OtherPlace,
                               .LiveRoomOpenSpanGroupId = 1,
                               .ExitSpawnPointX = 7000,
                               .EntrancePortalAreaId = TestPlace,
                               .EntrancePortalX = 10000,
                               .EntrancePortalZ = 10000,
                               .EntrancePortalAssetId = "gate",
                               .EntrancePortalRadius = 1000,
                               .ExitPortalAssetId = "gate",
                               .ExitPortalRadius = 1000,
                               .ExitPortalText = "出口",
                               .ExitPortalTextEn = "Way out",
                               .ExitPortalZ = -10000}};
    master.MasterLiverRankRoomGroups = {{1, master.MasterLiverRanks[0].LiverRankRoomGroupId, 1}};
  }

  // Takes the room first, then goes there, and starts the stream once she is inside. The result
  // refers to the visitor that Out has signed in.
  Visitor& GoLive(const LiverLiveRoomSetRequest& room) {
    Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
    const auto taken = yuna.Await(
        [&] { return NetworkClientLiver::Current().RequestLiverLiveRoomSetAsync(room); });
    // The reply carries a building area for a studio in the tower. For the live room it has none,
    // and the performer goes to the room's own area.
    taken.BuildingArea ? EnterRoom(yuna, *taken.BuildingArea) : yuna.GoTo(OtherPlace);
    yuna.Await([] { return NetworkClientLiver::Current().RequestLiveStreamStartAsync(); });
    return yuna;
  }
  // Throws when no portal of this kind stands, so a test for absence has to look at All itself, as
  // the one for the 16th does.
  template <class T>
  static SceneObject* PartOf(const char* name) {
    return All<T>().at(0)->Owner()->FindDescendant(name);
  }
  template <class T>
  static std::string LabelOf(const char* name = "portalLabel") {
    // PartOf<T> depends on T, so the compiler needs the word template here to read what follows
    // Get as template arguments.
    return PartOf<T>(name)->template Get<WorldText>()->GetText();
  }
  // Works only inside the tower. On the first floor the lobby is 100 and the first studio 101.
  static std::int32_t RoomNumber() {
    return PlayerDataManager::Current().CurrentBuildingArea()->RoomNumber;
  }
  // Chooses the floor by its live mark, tapping the row that holds it. Somebody must therefore be
  // streaming in the tower before this is called.
  static void EnterFirstFloor(Visitor& visitor) {
    StepInto(visitor, TowerDoor);
    visitor.WaitFor("duringLiveObj");
    visitor.Tap(visitor.Find("duringLiveObj")->Parent());
    visitor.WaitForArrival();
  }
};

TEST_F(PerformerPortalTest, TheTowersDoorFollowsItsSchedule) {
  SetDay(9);
  Visitor& mio = Arrive();
  EXPECT_FALSE(PartOf<BuildingPortalController>("surface")->IsActive());
  SetDay(10);
  StepInto(mio, TowerDoor);
  mio.Step(1);
  EXPECT_TRUE(PartOf<BuildingPortalController>("stateLabel")->IsActive());
  EXPECT_FALSE(IsDialogOpen());

  SetDay(12);
  // The list of rooms comes a second late, so the second step falls into the wait. It must not
  // bring up another dialog: closing one has to leave none.
  Town().Script().Once("/building/roomList", CityScript::Late(1));
  StepInto(mio, TowerDoor);
  StepInto(mio, TowerDoor);
  mio.Step(2);
  EXPECT_EQ(mio.Find("exitButton"), nullptr);
  mio.Tap("closeButton");
  mio.Step(1);
  EXPECT_FALSE(IsDialogOpen() || mio.Player()->IsPaused());

  SetDay(16);
  // Entering the street anew on the 16th must put up no door for the tower.
  mio.GoTo(TestPlace);
  EXPECT_TRUE(All<BuildingPortalController>().empty());
}

TEST_F(PerformerPortalTest, ThroughTheTowerToAStudioAndOutAgain) {
  SetDay(12);
  Visitor& mio = Out.SignIn();
  Visitor& yuna = GoLive({.MasterBuildingId = 1, .MasterStreamRoomSettingId = 1});
  mio.GoTo(TestPlace);
  EXPECT_TRUE(PartOf<BuildingPortalController>("liveMark")->IsActive());
  EnterFirstFloor(mio);
  EXPECT_EQ(RoomNumber(), 100);
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(LabelOf<BuildingFloorPortalController>(), "ユナ");
  UserLanguage().Set(SystemLanguage::Japanese);
  EXPECT_EQ(LabelOf<BuildingFloorPortalController>(), "ユナの配信エリア");
  EXPECT_TRUE(PartOf<BuildingFloorPortalController>("liveMark")->IsActive());
  // The stream ends while Mio stands in the lobby, and the mark must go out with the next renewal,
  // without her entering again.
  yuna.Await([] { return NetworkClientLiver::Current().RequestLiveStreamEndAsync(); });
  mio.Step(61);
  EXPECT_FALSE(PartOf<BuildingFloorPortalController>("liveMark")->IsActive());

  StepInto(mio, FirstStudio);
  mio.WaitForArrival();
  EXPECT_EQ(RoomNumber(), 101);
  EXPECT_EQ(LabelOf<BuildingFloorPortalController>(), "EXIT");
  StepInto(mio, StudioExit);
  mio.WaitForArrival();
  // Leaving a studio puts her before its own door: the door is at x = -6.3, and she stands about
  // two units into the lobby.
  EXPECT_LT(Vector3::Distance(mio.Position(), {-4.1f, 0, -4}), 0.6f);

  StepInto(mio, LobbyExit);
  mio.WaitForText("利用中部屋数：3");
  mio.Tap("exitButton");
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), TestPlace);
}

TEST_F(PerformerPortalTest, OnlyABoardThatHasBeenFilledStandsBesideItsDoor) {
  SetDay(12);
  Visitor& mio = Out.SignIn();
  Visitor& yuna = GoLive({.MasterBuildingId = 1, .MasterStreamRoomSettingId = 1});
  const std::string picture = Texture(64, 96, {255, 112, 144, 255}).EncodePng();
  // Yuna is the one performer here who sends a picture, so a single board may appear, and it has
  // to belong to the right NPC.
  yuna.Await([&] { return NetworkClientLiver::Current().RequestSignboardImageSetAsync(picture); });
  mio.GoTo(TestPlace);
  EnterFirstFloor(mio);
  mio.Step(6);
  const auto boards = All<NPCPosterController>();
  ASSERT_EQ(boards.size(), 1u);
  EXPECT_EQ(boards[0]->GetInParents<NPCController>()->MasterNpcId(), 41);
}

TEST_F(PerformerPortalTest, AStudioDoorAsksOnceAndLetsGoWhenTheServerFails) {
  SetDay(12);
  Visitor& mio = Out.SignIn();
  GoLive({.MasterBuildingId = 1, .MasterStreamRoomSettingId = 1});
  mio.GoTo(TestPlace);
  EnterFirstFloor(mio);
  // Entering the floor asked for the rooms as well, so the count starts afresh here.
  Town().Script().ForgetRequests();
  // An empty list, two seconds late and for one request only: the studio is not in it, so this
  // attempt fails and the later one gets the usual answer.
  auto noRooms =
      CityScript::Json(BuildingRoomListResponse{.Rooms = std::vector<BuildingRoomData>()});
  noRooms.DelaySeconds = 2;
  Town().Script().Once("/building/roomList", noRooms);
  StepInto(mio, FirstStudio);
  // The first answer is still on its way, so this step must neither ask again nor free the player.
  StepInto(mio, FirstStudio);
  EXPECT_EQ(Asked("/building/roomList"), 1u);
  EXPECT_TRUE(mio.Player()->IsPaused());
  EXPECT_SOON(mio, !mio.Player()->IsPaused());
  StepInto(mio, FirstStudio);
  mio.WaitForArrival();
  EXPECT_EQ(RoomNumber(), 101);
}

TEST_F(PerformerPortalTest, ALiveRoomsEntranceLearnsEveryMinuteWhoIsInside) {
  using Portal = LiveRoomPortalController;
  SetDay(10);
  Visitor& mio = Arrive();
  EXPECT_TRUE(PartOf<Portal>("stateLabel")->IsActive());
  EXPECT_EQ(LabelOf<Portal>(), "小部屋");
  StepInto(mio, Entrance);
  EXPECT_FALSE(mio.Player()->IsPaused());

  SetDay(12);
  Visitor& yuna = GoLive({.LiveRoomId = 1});
  yuna.Await([] {
    return NetworkClientLiver::Current().RequestLiverPortalSetAsync(
        "朝まで歌おう！いろはにほへとちりぬるをわかよたれそつ");
  });
  mio.Step(61);
  EXPECT_EQ(LabelOf<Portal>("userNameText"), "ユナ");
  // Her name stands free below the longest one that a stream can have.
  const auto edgeOf = [](const char* label, int side) {
    const SceneObject* part = PartOf<Portal>(label);
    return part->Position().Y + side * part->Get<WorldText>()->Size().Y / 2;
  };
  EXPECT_GT(edgeOf("portalLabel", -1), edgeOf("userNameText", 1));
  EXPECT_TRUE(PartOf<Portal>("liveMark")->IsActive());
  StepInto(mio, Entrance);
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), OtherPlace);
  EXPECT_EQ(LabelOf<Portal>(), "出口");

  StepInto(mio, Exit);
  mio.WaitForArrival();
  EXPECT_NEAR(mio.Position().X, 7, 0.1);
  // Both leave for a place away from the live room's doors. After that a whole minute must pass
  // without a question about the room.
  for (Visitor* visitor : {&mio, &yuna}) visitor->GoTo(10301);
  Town().Script().ForgetRequests();
  mio.Step(61);
  EXPECT_EQ(Asked("/area/liveRoom"), 0u);
}

TEST_F(PerformerPortalTest, ALiveRoomsDoorsFollowTheLanguageAtOnce) {
  using Portal = LiveRoomPortalController;
  SetDay(12);
  Visitor& mio = Arrive();
  // No time passes between the change of language and the reading of the label, so the doors may
  // not wait for their next renewal.
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(LabelOf<Portal>(), "Small room");
  StepInto(mio, Entrance);
  mio.WaitForArrival();
  EXPECT_EQ(LabelOf<Portal>(), "Way out");
  UserLanguage().Set(SystemLanguage::Japanese);
  EXPECT_EQ(LabelOf<Portal>(), "出口");
}

TEST_F(PerformerPortalTest, EverybodyMeetsInTheRoomThatAPerformerHasJustBrought) {
  SetDay(12);
  // Sora goes in before the performer brings her own room, Mio afterwards. Only Sora may be sent
  // out again.
  Visitor& sora = Arrive({.Name = "ソラ"});
  StepInto(sora, Entrance);
  sora.WaitForArrival();
  Visitor& mio = Arrive();
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  const auto rooms = RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
  // The rooms have to be loaded first, since the request below reads the active room's id from
  // them.
  yuna.Await([&] { return rooms->InitializeAsync(); });
  yuna.Await([&] {
    return NetworkClientLiver::Current().RequestLiverLiveRoomSetAsync(
        {.LiveRoomId = 1, .LiverCustomRoomId = rooms->ActiveRoomId});
  });
  StepInto(mio, Entrance);
  mio.WaitForArrival();
  EXPECT_TRUE(mio.Find("exitButton"));
  // Who has waited inside stands in another one.
  sora.WaitForText("配信エリアを退出しました");
}

TEST_F(PerformerPortalTest, TheListOfPerformersIsFreshForTwoSecondsAndMarksNoStreet) {
  Visitor& mio = Out.SignIn();
  LiverSessionManager& livers = LiverSessionManager::Current();
  // These two entries are put in by hand and are unknown to the server, so their disappearance
  // shows that the list has really been fetched again.
  livers.Update({{.CharacterId = "a", .MasterAreaId = TestPlace, .IsStreaming = true},
                 {.CharacterId = "b", .MasterAreaId = OtherPlace, .IsStreaming = true}});
  // A performer is streaming in this street, but a street must not count as a place with a stream.
  EXPECT_FALSE(livers.IsOnStreamByMasterAreaId(TestPlace));
  // After 1.9 seconds the list is still fresh and the reload keeps it. Another 0.2 makes 2.1, past
  // the limit, and the server's list replaces it.
  mio.Step(1.9);
  mio.Await([&] { return livers.ReloadLiversIfNeeded(); });
  EXPECT_TRUE(livers.IsOnStreamByMasterAreaId(OtherPlace));
  mio.Step(0.2);
  mio.Await([&] { return livers.ReloadLiversIfNeeded(); });
  EXPECT_EQ(livers.FindLiver("b"), nullptr);
}

}  // namespace

}  // namespace Zorvan
