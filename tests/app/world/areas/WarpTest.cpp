/*
 * Checks which areas a warp can be built for, what parameters it carries, and how gates wait for
 * an event to open or close. The masterdata gets one area of each type, tied to events between
 * Opens and Closes. Two things decide the outcome: the town's clock, set with SetTime, and the
 * tickets in the shared inventory, set with HoldTickets. A test that moves into another phase
 * therefore has to change both.
 */
#include "app/events/riddle/room/RiddleRoomScene.h"
#include "app/live/LiveSceneParams.h"
#include "app/live/meet/GiftingRoomScene.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/areas/scenes/MeetAndGreetScene.h"
#include "app/world/unused/DebugWarpUtils.h"
#include "app/world/warp/GateAwaiter.h"
#include "app/world/warp/JoinableEvents.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {

namespace {

using enum EnumAreaType;
using enum SpecialEventStatus;

// One area of each type.
constexpr std::int32_t IdOf(EnumAreaType type) {
  // A type with the value 3 gets area 913. AddEvents uses the same sum when it creates the places,
  // so the two must be changed together.
  return 910 + static_cast<std::int32_t>(type);
}
const DateTime Opens(2026, 4, 10), Closes(2026, 4, 20);

// AddEvents is static because it is handed to the PlaceTest constructor, before any member of this
// class exists.
class WarpTest : public PlaceTest {
 protected:
  WarpTest() : PlaceTest(AddEvents) {}

  static void AddEvents(AllMasterdata& master) {
    // Covers the values 1 to 17, that is areas 911 to 927, one for each row of the table in the
    // first test. A new type needs a higher limit here.
    for (int type = 1; type <= 17; ++type)
      AddPlace(master, 910 + type, static_cast<EnumAreaType>(type));
    master.MasterLives.Edit()[0].AreaId = IdOf(LIVE);
    master.MasterMeegrees = {{.Id = 7,
                              .Name = "",
                              .Description = "",
                              .PerformerName = "",
                              .ThumbnailAsset = "",
                              .AreaId = IdOf(MEET_AND_GREET),
                              .WaitingAreaId = IdOf(WAITING_ROOM),
                              .GiftingAreaId = IdOf(GIFTING_ROOM),
                              .OpensAt = Opens,
                              .ClosesAt = Closes}};
    master.MasterMeegreeSections = {{42, 7, 2, 0, Opens, Opens, Closes}};
    master.MasterKaraokeRooms.Edit()[0].AreaId = IdOf(KARAOKE_ROOM);
    master.MasterKaraokeRooms.Edit()[1].AreaId = IdOf(KARAOKE_ARCHIVE_ROOM);
    master.MasterKaraokeRoomOpenSpans = {{1, 1, Opens, Closes}};
    // The riddle event names no area itself. It points to portal 1, and the portal leads to the
    // area.
    master.MasterAreaPortals.Edit()[0].SpawnPointId = IdOf(RIDDLE_ROOM);
    master.MasterRiddleRoomEvents = {{.Id = 3,
                                      .Name = "",
                                      .AreaPortalId = 1,
                                      .TutorialMovieAssetId = "",
                                      .EndMovieAssetId = "",
                                      .ClearMessage = "",
                                      .FailMessage = ""}};
  }

  // Replaces what the visitor holds with tickets of one status. Live 99 stands first although the
  // area belongs to live 1, so simply taking the first ticket would give the wrong LiveId. The
  // riddle detail carries no status, so CanEnter stands in for it.
  static void HoldTickets(SpecialEventStatus status) {
    auto& inventory = JoinableEvents::Inventory();
    inventory.UpdateLiveDetails({{.Id = 99, .Status = status, .CanJoin = true},
                                 {.Id = 1, .Status = status, .CanJoin = true}});
    inventory.UpdateMeegreeDetails({{7, status, {{1, status, 0, true}, {2, status, 0, true}}}});
    inventory.UpdateRiddleRoomDetails(
        {{.Id = Decimal(3), .LastClearedAt = Opens, .CanEnter = status == ONLIVE}});
  }
  // An empty string means that no warp could be built, which lets the table below express "no way
  // in" as a scene name.
  static std::string SceneOf(EnumAreaType type) {
    const auto warp = WarpParamsBuilder::TryBuildWarpParam(IdOf(type));
    return warp ? warp->SceneName : "";
  }
  template <class T>
  static std::shared_ptr<const T> ParamsOf(EnumAreaType type, const std::string& session = {}) {
    // Null both when there is no warp and when its parameters are of another type, so a test that
    // dereferences the result relies on both being right.
    const auto warp = WarpParamsBuilder::TryBuildWarpParam(IdOf(type), session);
    return warp ? std::dynamic_pointer_cast<const T>(warp->Param) : nullptr;
  }

  // Signed in before each test body runs, so there is an app whose inventory HoldTickets can fill.
  Visitor& Mio = Out.SignIn();
};

TEST_F(WarpTest, SomeAreasAreForAllAndSomeOnlyWhileTheirEventIsOn) {
  // Rows that leave out the last value get false. The two rows with an empty scene stay closed in
  // both rounds, even while the events are on.
  const struct {
    EnumAreaType Type;
    const char* Scene;
    bool IsForAll;
  } cases[] = {{CITY, "City", true},
               {GALLERY, "Gallery", true},
               {ROOF, "Roof", true},
               {INDOOR, "Indoor", true},
               {KARAOKE_FRONT, "KaraokeFront", true},
               {HALLOWEEN2023_STAGE, "Halloween2023Stage", true},
               {INDOOR_OFFLINE, "IndoorOffline", true},
               {FORUM, "Forum", true},
               {LIVE, "Live"},
               {WAITING_ROOM, "WaitingRoom"},
               {MEET_AND_GREET, "MeetAndGreet"},
               {GIFTING_ROOM, "GiftingRoom"},
               {RIDDLE_ROOM, "RiddleRoom"},
               {KARAOKE_ROOM, "KaraokeRoom"},
               {KARAOKE_ARCHIVE_ROOM, "KaraokeSingleRoom"},
               {BACK_STAGE, ""},
               {MAIDCAFE, ""}};
  HoldTickets(COMINGSOON);
  for (const auto& test : cases) EXPECT_EQ(SceneOf(test.Type), test.IsForAll ? test.Scene : "");
  EXPECT_FALSE(DebugWarpUtils::TryCreateGiftingWarpData());

  // 12 April, two days into the term. The clock and the tickets now agree that the events are on.
  Out.SetTime(Opens.AddDays(2));
  HoldTickets(ONLIVE);
  for (const auto& test : cases) EXPECT_EQ(SceneOf(test.Type), test.Scene);
  EXPECT_EQ(ParamsOf<LiveSceneParams>(LIVE)->LiveId(), 1);
  EXPECT_EQ(ParamsOf<GiftingRoomScene::SceneParams>(GIFTING_ROOM)->MeegreeSectionId, 42);
  EXPECT_TRUE(ParamsOf<RiddleRoomScene::SceneParams>(RIDDLE_ROOM)->IsCleared);
  EXPECT_EQ(DebugWarpUtils::TryCreateGiftingWarpData()->SpawnPointRecord->Id, IdOf(GIFTING_ROOM));
  // Event 7 exists but has no section 43, so nothing is built.
  EXPECT_FALSE(DebugWarpUtils::TryCreateMeegreeWarpData(7, 43));
  // A spawn point of the tower belongs to no area.
  EXPECT_FALSE(WarpParamsBuilder::TryBuildWarpParam(40101));
}

TEST_F(WarpTest, TheNameOfASessionLeadsToItsSectionWithoutATicket) {
  const auto section = [](const std::string& name) {
    const auto params = ParamsOf<MeetAndGreetScene::SceneParams>(MEET_AND_GREET, name);
    return params ? params->MeegreeSectionId : -1;
  };
  // Two ids are in the name and the last one counts. No ticket is held yet, so 123 can come from
  // the name alone.
  EXPECT_EQ(section("SESSION_PRIVATE_A_ID5_ID123"), 123);
  EXPECT_EQ(section("SESSION_PRIVATE_A_ID"), -1);
  // A very long name without an id has to end like any other without one, in no warp.
  EXPECT_EQ(section("SESSION_PRIVATE_" + std::string(200'000, 'x')), -1);
  HoldTickets(ONLIVE);
  // The number does not fit into 32 bits, so the name gives no section and the held ticket
  // decides, which leads to 42.
  EXPECT_EQ(section("SESSION_PRIVATE_A_ID99999999999"), 42);
}

TEST_F(WarpTest, GatesWaitForTheirTermAndThenAskTheCity) {
  EXPECT_EQ(GateAwaiterFactory::TryGetAwaiter(CITY), nullptr);
  const MasterArea booth{.Id = IdOf(MEET_AND_GREET)};
  GateAwaiter* gates[] = {GateAwaiterFactory::TryGetAwaiter(WAITING_ROOM),
                          GateAwaiterFactory::TryGetAwaiter(MEET_AND_GREET)};
  // The first round waits for the opening and the second for the close. The order matters because
  // the clock only moves forward: to 12 April, then to 22 April.
  for (const auto [status, time] : {std::pair(COMINGSOON, Opens), std::pair(ONLIVE, Closes)}) {
    const auto wait = [&](GateAwaiter* gate) {
      return status == ONLIVE ? gate->WaitCloseAsync(booth) : gate->WaitOpenAsync(booth);
    };
    HoldTickets(EXPIRED);
    // With expired tickets there is nothing to wait for, and the wait is cancelled instead of
    // staying open for good.
    for (GateAwaiter* gate : gates) EXPECT_THROW(wait(gate).Result(), Canceled);

    HoldTickets(status);
    const Task<> waits[] = {wait(gates[0]), wait(gates[1])};
    Mio.Step(1);
    // A second has passed without the term being reached. Without this check, a gate that never
    // waits would pass as well.
    for (const Task<>& one : waits) EXPECT_TRUE(one.IsPending());
    Out.SetTime(time.AddDays(2));
    Mio.Step(1);
    for (const Task<>& one : waits) EXPECT_EQ(one.Status(), TaskStatus::Succeeded);
    // The tickets set above are gone, since the gates have asked the city again and its answer has
    // replaced them.
    EXPECT_TRUE(JoinableEvents::Meegrees(status).empty());
  }
}

}  // namespace

}  // namespace Zorvan
