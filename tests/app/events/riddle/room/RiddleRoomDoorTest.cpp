/*
 * Checks when the door of a riddle room is open, what a visitor reads at a shut one, and what the
 * master tables say about the room. The fixture adds a room, a door and a riddle bound to a span
 * of ten days. What the app knows of the visitor's riddles comes from the city through Refresh, or
 * is written straight into the inventory; the tests then move the clock and watch whether a warp
 * to the room can be built.
 */
#include "app/api/facade/NetworkClientContest.h"
#include "app/api/ops/riddleroom/RiddleRoomApi.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/events/EventsTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/masterdata/controllers/MasterRiddleRoomTipController.h"
#include "app/text/UserLanguage.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/warp/GateAwaiter.h"
#include "app/world/warp/JoinableEvents.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/server/CityScript.h"
#include "city/store/CityDay.h"
#include "engine/store/Database.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Room = 910, Door = 990, Early = 1, Late = 2;
const DateTime Opens = CityDay::Moment(DateTime(2026, 4, 10)), Closes = Opens.AddDays(10);

// A square with a door to a room that is open for some days, and to one that opens later.
class RiddleRoomDoorTest : public PlaceTest {
 protected:
  RiddleRoomDoorTest() : PlaceTest(AddRiddles) {}

  static void AddRiddles(AllMasterdata& master) {
    AddPlace(master, Room, EnumAreaType::RIDDLE_ROOM);
    // The door starts as a copy of the first portal, so fields not set here keep usable values.
    // Lengths and angles in these tables are in thousandths: 8000 is 8 units ahead, and 90'000
    // further down is 90 degrees.
    MasterAreaPortal door = master.MasterAreaPortals[0];
    door.Id = Door;
    door.GroupId = TestPlace;
    door.SpawnPointId = Room;
    door.X = 0;
    door.Z = 8000;
    door.AssetId = "null";
    master.MasterAreaPortals.Add(door);
    MasterRiddleRoomEvent riddle = master.MasterRiddleRoomEvents[0];
    riddle.AreaPortalId = Door;
    riddle.RiddleEventOpenSpanId = Early;
    riddle.NameEn = "";
    riddle.ExitAreaId = TestPlace;
    riddle.ExitSpawnPointX = 1500;
    riddle.ExitSpawnPointZ = -2500;
    riddle.ExitSpawnPointRotationY = 90'000;
    master.MasterRiddleRoomEvents = {riddle};
    // The second span begins at the very moment the first ends, but the only riddle left in the
    // table is bound to the first.
    master.MasterRiddleRoomOpenSpans = {{Early, Opens, Closes}, {Late, Closes, Closes.AddDays(5)}};
  }

  // As the city tells it.
  void Refresh() {
    Mio.Await([] { return NetworkClientContest::Current().RequestRiddleRoomListAsync(); });
  }
  // Somewhere else, so that this app knows nothing of it.
  void AskAllQuestions() {
    // Writes to the city's database for the current day only, so set the clock before calling
    // this. The app still holds its old knowledge until it calls Refresh or is refused by the
    // city.
    Town().Edit([&](Database& db) {
      db.Run(
          "REPLACE INTO riddle_rooms (character_id, event_id, day, asked) VALUES (?, 1, ?, 1000)",
          Mio.CharacterId, CityDay::NumberOf(Out.Now()));
    });
  }
  // The room counts as open exactly when a warp to it can be built, the same thing a visitor needs
  // to get in.
  static bool IsOpen() { return WarpParamsBuilder::TryBuildWarpParam(Room).has_value(); }
  const MasterRiddleRoomEvent& Event() {
    return *MasterDataManager::Current().RiddleRoomEvent->GetRecordById(1);
  }

  Visitor& Mio = Arrive();
};

TEST_F(RiddleRoomDoorTest, ItOpensAndShutsWithTheSpanByItself) {
  Refresh();
  EXPECT_FALSE(IsOpen());
  GateAwaiter& gate = *GateAwaiterFactory::TryGetAwaiter(EnumAreaType::RIDDLE_ROOM);
  const MasterArea& area = *MasterRiddleRoomEventExtensions::TryGetAreaRecord(Event());
  const auto opens = gate.WaitOpenAsync(area);
  // The wait must still be pending here, or the later end of it would prove nothing about the
  // span.
  Mio.Step(1);
  EXPECT_TRUE(opens.IsPending());
  // One second past the border; there is no second Refresh, so the gate has to notice the time by
  // itself.
  Out.SetTime(Opens.AddSeconds(1));
  Mio.Until([&] { return !opens.IsPending(); }, "the door to open");
  EXPECT_TRUE(IsOpen());

  const auto closes = gate.WaitCloseAsync(area);
  Out.SetTime(Closes.AddSeconds(1));
  Mio.Until([&] { return !closes.IsPending(); }, "the door to shut");
  EXPECT_FALSE(IsOpen());
  // The riddle's own span is over and the later one belongs to no riddle, so the wait is cancelled
  // instead of hanging for ever.
  EXPECT_THROW(gate.WaitOpenAsync(area).Result(), Canceled) << "nothing is to come";
}

TEST_F(RiddleRoomDoorTest, WhoWalksIntoAShutDoorReadsWhy) {
  // The cases show which reason comes first. With no questions left and the room solved, the
  // missing questions are named; with 3 left and the room solved, the solution is named; with
  // neither, the period is. The last detail is for an id other than the event's 1.
  const struct {
    RiddleRoomDetail Detail;
    std::string Text;
  } cases[] = {{{.Id = 1, .RemainingQuestions = 0, .LastClearedAt = Opens},
                Texts::NoAnswersRemainingErrorText()},
               {{.Id = 1, .RemainingQuestions = 3, .LastClearedAt = Opens},
                Texts::ClearedRoomEntryErrorText()},
               {{.Id = 1, .RemainingQuestions = 3}, Texts::OutsideTheEventPeriodEntryErrorText()},
               {{.Id = 77}, Texts::OutsideTheEventPeriodEntryErrorText()}};
  for (const auto& each : cases) {
    JoinableEvents::Inventory().UpdateRiddleRoomDetails({each.Detail});
    Mio.StandAt({0, 0, 3});
    // Walks from z 3 towards the door at z 8 and stops as soon as the notice is there.
    Mio.WalkTo(Mio.Player()->Owner(), {0, 0, 8}, .3f, [&] { return Mio.Find("okButton"); });
    EXPECT_TRUE(Mio.IsTextShown(each.Text)) << each.Text;
    Mio.Tap("okButton");
    AwaitRest(Mio);
  }
}

TEST_F(RiddleRoomDoorTest, WhoHadAskedAllQuestionsMayEnterAfterMidnight) {
  // Two days in a row, so that a renewal which works only once would be found out.
  for (const int day : {2, 3}) {
    const DateTime midnight = CityDay::BeginningOf(Opens.AddDays(day));
    Out.SetTime(midnight.AddMinutes(-1));
    AskAllQuestions();
    Refresh();
    EXPECT_FALSE(IsOpen());
    Out.SetTime(midnight.AddMinutes(1));
    // No Refresh after midnight: the app must work out for itself that the questions of the day
    // before no longer count.
    EXPECT_SOON(Mio, IsOpen());
  }
}

TEST_F(RiddleRoomDoorTest, WhoIsRefusedInsideComesBackToAShutDoor) {
  Out.SetTime(Opens.AddDays(1));
  Refresh();
  // This has to come after Refresh. The app then still believes the room is open and builds the
  // warp, and the refusal meets the visitor only on the way in.
  AskAllQuestions();
  WarpParamsBuilder::TryBuildWarpParam(Room)->Go({.NeedConfirmAssetDownload = false});
  Mio.WaitForText(Texts::NoAnswersRemainingErrorText());
  Mio.WaitForArrival();
  EXPECT_EQ(Mio.SceneName(), "City");
  EXPECT_TRUE(Mio.IsTextShown(Texts::NoAnswersRemainingErrorText())) << "it stays until it is read";
  // The refusal also has to correct what the app knows, or the door would go on inviting the
  // visitor.
  EXPECT_SOON(Mio, !IsOpen());
  Mio.Tap("okButton");
}

TEST_F(RiddleRoomDoorTest, TheTablesTellOfWayOutNameAndTips) {
  const TransformPoint exit = MasterRiddleRoomEventExtensions::GetExitTransformPoint(Event());
  EXPECT_EQ(exit.Position, Vector3(1.5f, 0, -2.5f));
  EXPECT_NEAR(exit.Rotation.ToEuler().Y, 90, .01f);
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(MasterRiddleRoomEventExtensions::LocalizedName(Event()), Event().Name);

  const MasterDataManager& master = MasterDataManager::Current();
  // Gathers the keys of all tables without removing doubles, so the counts below also notice a
  // file that is listed twice.
  const auto keys = [&](std::int32_t area) {
    std::vector<std::string> all;
    for (const auto& table : master.Controllers()) {
      for (const String& key :
           table->GetAssetKeysOnAreaTransition(*master.Area->GetRecordById(area)))
        all.push_back(key.Str());
    }
    return all;
  };
  const auto inRoom = keys(Room);
  for (const char* key :
       {"films/riddle_attic.webm", "films/riddle_success.webm", "tips/riddle_attic_look.png"})
    EXPECT_EQ(std::ranges::count(inRoom, key), 1) << key;
  // A visitor to the square should not have to load the films of a room they may never enter.
  EXPECT_EQ(std::ranges::count(keys(TestPlace), "films/riddle_success.webm"), 0);
}

}  // namespace
}  // namespace Zorvan
