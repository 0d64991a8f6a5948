/*
 * Checks how areas, live rooms, promotions and buildings are looked up from masterdata, above all
 * by time. Each test fills Data with a few rows, hands them over with Install and then asks the
 * controllers and their extensions. Install has to come first, because Area and the lookups read
 * from Master. Tests about a term move the clock with SetNow and ask again without a new Install,
 * so the answers must follow the clock and cannot be fixed when the data is loaded.
 */
#include "app/masterdata/controllers/MasterAreaAssetController.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterAreaPromoBillboardController.h"
#include "app/masterdata/controllers/MasterAreaPromoController.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/masterdata/controllers/MasterBuildingSettingController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterLiverRankController.h"
#include "app/masterdata/controllers/MasterTransportMenuController.h"
#include "app/world/building/BuildingRoomWithFloorData.h"
#include "tests/app/masterdata/MasterDataTest.h"

namespace Zorvan {

namespace {

using Areas = MasterAreaExtensions;

// Terms are built from these four dates. Tests that ask before any SetNow rely on a starting time
// between LastYear and NextYear.
const DateTime Past(2020, 1, 1), LastYear(2025, 1, 1), NextYear(2027, 1, 1), Future(2030, 1, 1);

class AreaLookupsTest : public MasterDataTest {
 protected:
  // One id serves the area, its groups and its spawn point. That is why AddPortal can name the
  // area it leads to by giving its id as a spawn point.
  void AddArea(int32_t id, EnumAreaType type = EnumAreaType::INDOOR) {
    Data.MasterAreas.Add({.Id = id,
                          .Name = "area",
                          .Type = type,
                          .AreaAssetGroupId = id,
                          .AreaWarpGateGroupId = id,
                          .SpawnPointGroupId = id});
    Data.MasterSpawnPoints.Add({.Id = id, .GroupId = id});
  }
  // The id tells both ends, so the portal from 1 to 2 is number 12. The X of -1500 comes out as
  // -1.50 in the world.
  void AddPortal(int32_t from, int32_t to) {
    Data.MasterAreaPortals.Add(
        {.Id = from * 10 + to, .GroupId = from, .X = -1500, .SpawnPointId = to});
  }
  const MasterArea& Area(int32_t id) { return *Master.Area->GetRecordById(id); }

  AllMasterdata Data;
};

TEST_F(AreaLookupsTest, ScenesFollowTheHourUnlessOneIsForAllHours) {
  AddArea(1);
  AddArea(2);
  // The third value is 1 for day, 2 for night and 0 for all hours. Area 2 has a day scene in force
  // as well, but the one for all hours wins.
  Data.MasterAreaAssets = {{1, 1, 2, "night", Past, Future},  {2, 1, 1, "day", Past, Future},
                           {3, 1, 0, "over", Past, LastYear}, {4, 2, 1, "day", Past, Future},
                           {5, 2, 0, "always", Past, Future}, {6, 2, 0, "day", Past, LastYear}};
  Install(Data);
  // Day runs from 6:00 up to but not including 18:00, so both borders are tested a minute before
  // and on the hour.
  for (const auto [hour, minute, scene] :
       {std::tuple(5, 59, "night"), {6, 0, "day"}, {17, 59, "day"}, {18, 0, "night"}}) {
    SetNow(DateTime(2026, 4, 1, hour, minute));
    EXPECT_EQ(Areas::GetAreaAssetIdsForCurrentDateTime(Area(1)), Texts{scene});
    EXPECT_EQ(Areas::GetAreaAssetIdsForCurrentDateTime(Area(2)), Texts{"always"});
  }
  // The expired row 6 is not reported, because its key "day" is still used by rows in force. Only
  // "over" has no such use.
  EXPECT_EQ(TextsOf(Master.AreaAsset->GetExpiredAssetKeys()), Texts{"over"});
  EXPECT_EQ(TextsOf(Master.AreaAsset->GetAssetKeysOnAreaTransition(Area(1))),
            (Texts{"night", "day", "over"}));
}

TEST_F(AreaLookupsTest, TheWayFromTheCityIsFoundThroughLoopsAndPastStrayPortals) {
  AddArea(1, EnumAreaType::CITY);
  for (const int32_t id : {2, 3, 4, 5, 6}) AddArea(id);
  // The way to area 4 is found backwards: from 3, from 2, from the city 1, so its entrance is
  // portal 12. The search meets a portal from an area 9 that does not exist and the loop between 3
  // and 4. Areas 5 and 6 lead only to each other.
  for (const auto [from, to] : {std::pair(9, 4), {4, 3}, {3, 4}, {2, 3}, {1, 2}, {5, 6}, {6, 5}})
    AddPortal(from, to);
  Install(Data);
  EXPECT_EQ(Areas::GetEntranceAreaPortalInCity(Area(4))->Id, 12);
  // The way crosses the three portals 12, 23 and 34, so with 2 as the second argument the answer
  // is no.
  EXPECT_FALSE(Areas::HasEntranceAreaPortalInCity(Area(4), 2));
  EXPECT_TRUE(Areas::HasEntranceAreaPortalInCity(Area(2)));
  EXPECT_TRUE(Areas::CanReachFromCity(Area(1)));
  EXPECT_FALSE(Areas::CanReachFromCity(Area(5)));
  EXPECT_EQ(Areas::GetDebugNaviTargetText(Area(4)),
            "AreaPortal id:12 name:- area:area world: position:(-1.50, 0.00, 0.00)");
  EXPECT_EQ(Areas::GetDebugNaviTargetText(Area(5)), "なし");
}

TEST_F(AreaLookupsTest, AnOpenLiveRoomHasWhatItsStyleGivesIt) {
  AddArea(1);
  Data.MasterLiveRooms = {{.Id = 3,
                           .LiveRoomAreaId = 1,
                           .LiveRoomOpenSpanGroupId = 1,
                           .EntrancePortalZ = 2000,
                           .StreamRoomSettingId = 1}};
  Data.MasterLiveRoomOpenSpans = {{1, 1, Past, LastYear, NextYear, Future}};
  Data.MasterStreamRoomSettings = {
      {.Id = 1, .AssetId = "style", .ShopNpcId = 4, .TalkThemesId = 1, .BgmId = 1}};
  Data.MasterBgm = {{.Id = 1, .GroupId = 5, .Key = "tune"}};
  Data.MasterTalkThemes = {{.Id = 1}};
  // NPC 1 is the ordinary case, 2 drops out by its negative rate and 3 because it closed last
  // year. NPC 4 belongs to no area and comes in through the style as ShopNpcId.
  Data.MasterNpcs = {{.Id = 1, .AreaId = 1, .Rate = 100},
                     {.Id = 2, .AreaId = 1, .Rate = -1},
                     {.Id = 3, .AreaId = 1, .Rate = 100, .CloseAt = LastYear},
                     {.Id = 4}};
  Install(Data);
  // The room is still open at NextYear itself and closed one second later, so this date counts as
  // part of the term.
  SetNow(NextYear);
  EXPECT_EQ(Areas::GetAreaAssetIdsForCurrentDateTime(Area(1)), Texts{"style"});
  EXPECT_EQ(Areas::GetBgmKey(Area(1)), "tune");
  EXPECT_EQ(Areas::GetTalkThemeWhereIsOpen(Area(1)).size(), 1u);
  EXPECT_EQ(Areas::GetEntranceWorldPosition(Area(1)).Z, 2);
  const auto npcs = Areas::GetRandomSelected(Area(1));
  EXPECT_EQ(IdsOf(npcs), (Ids{1, 4}));

  SetNow(NextYear.AddSeconds(1));
  EXPECT_FALSE(Master.LiveRoom->HasOpen());
  EXPECT_EQ(Areas::GetBgmKey(Area(1)), "");
  // The selection was fetched while the room was open and is not fetched again, yet the shop NPC
  // is gone: its content is worked out when it is read.
  EXPECT_EQ(IdsOf(npcs), Ids{1});
}

TEST_F(AreaLookupsTest, TheMoveMenuListsWhatIsOpenByPriority) {
  const auto entry = [](int32_t id, int32_t type, int32_t priority, DateTime closeAt) {
    return MasterTransportMenu{
        .Id = id, .Type = type, .Priority = priority, .OpenAt = Past, .CloseAt = closeAt};
  };
  Data.MasterTransportMenu = {entry(5, 1, 2, Future), entry(4, 1, 2, Future),
                              entry(3, 1, 1, Future), entry(2, 1, 0, LastYear),
                              entry(1, 2, 0, Future)};
  Install(Data);
  // Lower priority numbers come first, and 5 stays before 4 because equal ones keep the order of
  // the table. Entry 2 would lead, but it closed last year.
  EXPECT_EQ(IdsOf(Master.TransportMenu->GetOpeningCityTransportRecords()), (Ids{3, 5, 4}));
  EXPECT_EQ(IdsOf(Master.TransportMenu->GetOpeningRecommendTransportRecords()), Ids{1});
}

TEST_F(AreaLookupsTest, ALimitedPromotionTakesItsPointOverForItsTerm) {
  using enum EnumAreaPromoScheduleType;
  Data.MasterAreaPromos = {{1, 1, 1, 1, 1, std::nullopt, Past, Future},
                           {2, 1, 1, 1, 1, CONSTANT, Past, Future},
                           {3, 1, 1, 1, 2, LIMITED, Past, NextYear}};
  Data.MasterAreaPromoBillboards = {{1, "always", 16, 8}, {2, "limited", 16}};
  Install(Data);
  // All three are in force for the same point and the limited one wins. When its term is over, the
  // constant one comes before the one without a type.
  EXPECT_EQ(Master.AreaPromo->GetRecordByPromotionPointId(1)->Id, 3);
  SetNow(NextYear.AddSeconds(1));
  EXPECT_EQ(Master.AreaPromo->GetRecordByPromotionPointId(1)->Id, 2);
  EXPECT_EQ(TextsOf(Master.AreaPromo->GetExpiredAssetKeys()), Texts{"limited"});
  // 16 by 8 gives 2; a billboard without the second size counts as square.
  EXPECT_EQ(
      MasterAreaPromoBillboardExtensions::ResolutionAspectRatio(Data.MasterAreaPromoBillboards[0]),
      2);
  EXPECT_EQ(
      MasterAreaPromoBillboardExtensions::ResolutionAspectRatio(Data.MasterAreaPromoBillboards[1]),
      1);
}

TEST_F(AreaLookupsTest, ABuildingsDoorsFollowTheSettingInForce) {
  using enum EnumBuildingSettingType;
  Data.MasterBuildings = {{.Id = 4, .BuildingOpenSpanGroupId = 1},
                          {.Id = 3, .BuildingOpenSpanGroupId = 1},
                          {.Id = 1, .BuildingOpenSpanGroupId = 2}};
  // Buildings 3 and 4 are open and building 1 is not yet, so the smallest open id is 3 although 4
  // stands first in the table.
  Data.MasterBuildingOpenSpans = {{1, 1, Past, Past, Future, Future},
                                  {2, 2, Past, NextYear, Future, Future}};
  Data.MasterBuildingSettings = {{.Id = 1, .SettingType = DEFAULT},
                                 {.Id = 2,
                                  .SettingType = LIMITED_TIME,
                                  .EntranceAreaPortal1 = 1,
                                  .EntranceAreaPortal3 = 3,
                                  .ExitAreaPortalId = 4,
                                  .OpenAt = Past,
                                  .CloseAt = NextYear}};
  // From 0 the portal ids are just 1, 3 and 4, the ones that the limited setting names.
  for (const int32_t id : {1, 3, 4}) AddPortal(0, id);
  Install(Data);
  EXPECT_EQ(Master.Building->GetMinimumIdOpenRecord()->Id, 3);

  // A number that ends in 00 is the entrance floor, any other a stream room: 1200 is the lobby and
  // 1202 a room.
  const auto room = [](int32_t number) {
    const auto type =
        number % 100 ? EnumBuildingAreaType::STREAM_ROOM : EnumBuildingAreaType::ENTRANCE_FLOOR;
    return BuildingRoomData{BuildingArea{number, type, 3, 12, number}};
  };
  const BuildingRoomWithFloorData lobby(room(1200),
                                        BuildingFloorData({room(1205), room(1200), room(1202)}));
  // Of the rooms, which are given out of order, 1202 gets a door at portal 3 and 1205 gets none.
  // The way out comes after it.
  const std::vector<BuildingDoor> doors = lobby.GetBuildingFloorPortals();
  ASSERT_EQ(doors.size(), 2u);
  EXPECT_EQ(doors[0].AreaPortal->Id, 3);
  EXPECT_EQ(doors[0].Room, room(1202));
  EXPECT_EQ(doors[1].Type, BuildingFloorPortalType::EntranceExit);

  SetNow(NextYear.AddSeconds(1));
  // The lobby was built while the limited setting was in force, so it must look the setting up
  // anew to return to the default.
  EXPECT_EQ(lobby.buildingSetting()->Id, 1);
}

}  // namespace

}  // namespace Zorvan
