/*
 * Checks how a performer's place, a request to set a live room and a furnished room are resolved
 * against master data. Each test loads the small city that City() builds, whose rows refer to each
 * other by Id and group. The tests then give Ids from it, or Ids that it lacks, and compare the
 * names, positions, worlds and offers that come out.
 */
#include "app/api/ops/liver/LiverCustomRoomRecords.h"
#include "app/api/ops/liver/LiverExtensions.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverPlace.h"
#include "tests/app/api/facade/MasterDataFixture.h"

namespace Zorvan {
namespace {

using LiverPlaceTest = MasterDataFixture;

// Area 1 is the city. A portal leads from it to area 2, and another from there to area 3.
// Area 4 has a live room that is open, area 5 one that is not.
AllMasterdata City() {
  const auto area = [](int id, EnumAreaType type) {
    return MasterArea{.Id = id,
                      .Name = "area" + std::to_string(id),
                      .WorldId = 9,
                      .Type = type,
                      .AreaWarpGateGroupId = id,
                      .SpawnPointGroupId = id};
  };
  const auto portal = [](int from, int to) {
    // The group ties the portal to the area that it stands in, and the spawn point ties it to the
    // area that it leads to. X tells the portals apart: the one in area 1 has 1000, the one in
    // area 2 has 2000.
    return MasterAreaPortal{.Id = from, .GroupId = from, .X = from * 1000, .SpawnPointId = to};
  };
  const auto room = [](int areaId) {
    return MasterLiveRoom{.Id = areaId,
                          .Name = "room" + std::to_string(areaId),
                          .LiveRoomAreaId = areaId,
                          .LiveRoomOpenSpanGroupId = areaId,
                          .EntrancePortalY = 2500};
  };
  // The spans begin in 2000 and end in lastYear. A room until 2100 is open and one until 2001 is
  // closed, provided that the clock stands between these years.
  const auto span = [](int groupId, int lastYear) {
    return MasterLiveRoomOpenSpan{.Id = groupId,
                                  .GroupId = groupId,
                                  .OpenAt = DateTime(2000, 1, 1),
                                  .CloseAt = DateTime(lastYear, 1, 1)};
  };
  using enum EnumAreaType;
  // Some references lead nowhere on purpose: stream item 3 names NPC 99, which has no row. Stream
  // items reach an action in three steps, from Param1 to the NPC and from its NpcAiGroupId to the
  // NPC's action.
  return {
      List<MasterWorld>{{.Id = 9}},
      List<MasterArea>{area(1, CITY), area(2, INDOOR), area(3, INDOOR), area(4, LIVE),
                       area(5, LIVE)},
      List<MasterAreaPortal>{portal(1, 2), portal(2, 3)},
      List<MasterSpawnPoint>{{.Id = 2, .GroupId = 2}, {.Id = 3, .GroupId = 3}},
      List<MasterBuilding>{{.Id = 6, .Name = "tower", .EntranceAreaId = 2, .EntrancePortalZ = 500}},
      List<MasterLiveRoom>{room(4), room(5)},
      List<MasterLiveRoomOpenSpan>{span(4, 2100), span(5, 2001)},
      List<MasterStreamItem>{{.Id = 1, .Type = EnumStreamItemType::NPC, .Param1 = 1},
                             {.Id = 2, .Type = EnumStreamItemType::NPC, .Param1 = 2},
                             {.Id = 3, .Type = EnumStreamItemType::NPC, .Param1 = 99},
                             {.Id = 4, .Type = EnumStreamItemType::ROULETTE},
                             {.Id = 5, .Type = EnumStreamItemType::WEBVIEW_DISPLAY}},
      List<MasterNpc>{{.Id = 1, .NpcAiGroupId = "sells"}, {.Id = 2, .NpcAiGroupId = "talks"}},
      List<MasterNpcAi>{{.Id = 1, .NpcAiGroupId = "sells", .ActionId = NPCActionType::OpenShop},
                        {.Id = 2, .NpcAiGroupId = "talks", .ActionId = NPCActionType::Sit}}};
}

TEST_F(LiverPlaceTest, TellsWhereAPerformerStreams) {
  LoadMasterData(City());
  const auto building = [](int id, int masterId) {
    return BuildingArea{.Id = id, .MasterBuildingId = masterId, .RoomNumber = 1203};
  };
  struct Case {
    const char* Name;
    int AreaId;
    Box<BuildingArea> Building;
    bool IsInUse, HasWorld;
    std::string AreaName;
    Vector3 Position;
  };
  // An open live room wins over a building, and a building is used when the area is unknown. A
  // building with the Id 0 counts as none, even if its master Id is valid. Positions are master
  // data divided by 1000, so EntrancePortalY 2500 becomes 2.5. For area 3 the portal that counts
  // is the one in the city, at X 1000, and not the one in area 2. A closed room keeps the name of
  // its area but has no position.
  const Case cases[] = {
      {"nowhere", 0, nullptr, false, false, "未設定", {}},
      {"no room", 0, building(0, 6), false, false, "未設定", {}},
      {"a building", 0, building(1, 6), true, true, "tower 1203", {0, 0, 0.5f}},
      {"an unknown building", 0, building(1, 7), true, false, "未設定", {}},
      {"an unknown area", 99, building(1, 6), true, true, "tower 1203", {0, 0, 0.5f}},
      {"an open live room", 4, building(1, 6), true, true, "room4", {0, 2.5f, 0}},
      {"a closed live room", 5, nullptr, true, true, "area5", {}},
      {"two portals from the city", 3, nullptr, true, true, "area3", {1, 0, 0}},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.Name);
    const LiverPlace place(
        LiverLiveRoomGetResponse{.MasterAreaId = test.AreaId, .BuildingArea = test.Building});
    EXPECT_EQ(place.IsInUse(), test.IsInUse);
    EXPECT_EQ(place.GetWorld() != nullptr, test.HasWorld);
    EXPECT_EQ(place.GetAreaName(), test.AreaName);
    EXPECT_EQ(place.GetWorldPosition(), test.Position);
  }
}

TEST_F(LiverPlaceTest, ARequestIsNamedAfterItsRoomOrBuilding) {
  LoadMasterData(City());
  // The room gives the name when both are set, and the building only without a room.
  EXPECT_EQ(GetName(LiverLiveRoomSetRequest{.LiveRoomId = 4, .MasterBuildingId = 6}), "room4");
  EXPECT_EQ(GetName(LiverLiveRoomSetRequest{.MasterBuildingId = 6}), "tower");
  EXPECT_EQ(GetName(LiverLiveRoomSetRequest{}), "");
  // Room 5 is closed by now, yet it is still found: the opening times don't matter here.
  EXPECT_EQ(GetLiveRoom(LiverLiveRoomSetRequest{.LiveRoomId = 5})->LiveRoomAreaId, 5);
  // City() has no stream room settings, so any Id leads to null.
  EXPECT_EQ(GetStreamRoomSetting(LiverLiveRoomSetRequest{.MasterStreamRoomSettingId = 1}), nullptr);
  // Building 6 has its entrance in area 2, which belongs to world 9.
  EXPECT_EQ(GetWorld(LiverLiveRoomSetRequest{.MasterBuildingId = 6})->Id, 9);
  EXPECT_EQ(GetWorld(LiverLiveRoomSetRequest{}), nullptr);
}

TEST_F(LiverPlaceTest, AFurnishedRoomHasWhatItsFixturesOffer) {
  LoadMasterData(City());
  // Returns whether there is a shop and whether there is a roulette, in this order.
  const auto offers = [](std::vector<int> fixtures) {
    LiverCustomRoom room;
    for (const int id : fixtures) room.StreamItems.Add({.MasterStreamItemId = id});
    const LiverCustomRoomProperties properties = GetProperties(room);
    return std::pair(properties.HasShop, properties.HasRoulette);
  };
  EXPECT_EQ(offers({}), std::pair(false, false));
  // None of these counts: 2 is an NPC that only sits, 3 names a missing NPC, 5 is a display, and
  // 99 has no row at all.
  EXPECT_EQ(offers({2, 3, 5, 99}), std::pair(false, false));
  // Item 1 leads to NPC 1, whose group "sells" opens a shop.
  EXPECT_EQ(offers({1, 5}), std::pair(true, false));
  EXPECT_EQ(offers({4, 2}), std::pair(false, true));
}

}  // namespace
}  // namespace Zorvan
