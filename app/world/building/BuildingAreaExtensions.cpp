/*
 * Finds the master data behind a room that the server named. Most answers come from a chain of
 * lookups, from the area's ids to a building, its setting or a style, and on to a field or a
 * further row. Ask carries a missing row through such a chain as a default value, and AskByKind
 * first decides between lobby and stream room. Only the request for a room with its floor data
 * goes to the server.
 */
#include "app/world/building/BuildingAreaExtensions.h"

#include "app/api/facade/NetworkClientArea.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/masterdata/controllers/MasterBuildingSettingController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"
#include "app/world/building/BuildingRoomWithFloorData.h"

namespace Zorvan {

namespace {

using Lobbies = MasterBuildingSettingExtensions;
using Styles = MasterStreamRoomSettingExtensions;

// What a row that may be missing answers.
template <class TRow, class F>
auto Ask(const TRow* row, F question) -> std::decay_t<std::invoke_result_t<F, const TRow&>> {
  // Gives a null pointer, 0, false or an empty list, depending on the type. The decayed return
  // type makes a field come back as a copy, so no reference to a temporary can escape.
  if (!row) return {};
  // std::invoke lets the question be either a function that takes the row or a pointer to one of
  // its fields.
  return std::invoke(question, *row);
}

// Only the row of the matching kind is looked up. Both questions need answers of a common type,
// since one conditional expression returns them.
template <class TOfLobby, class TOfStyle>
auto AskByKind(const BuildingArea& area, TOfLobby ofLobby, TOfStyle ofStyle) {
  return BuildingAreaExtensions::IsEntranceFloor(area)
             ? Ask(BuildingAreaExtensions::GetBuildingSetting(area), ofLobby)
             : Ask(BuildingAreaExtensions::GetStreamRoomSetting(area), ofStyle);
}

}  // namespace

const MasterBuilding* BuildingAreaExtensions::GetBuilding(Area area) {
  return MasterDataManager::Current().Building->GetRecordById(area.MasterBuildingId);
}

const MasterBuildingSetting* BuildingAreaExtensions::GetBuildingSetting(Area area) {
  // A missing building gives null here, which the next Ask in a chain handles in turn.
  return Ask(GetBuilding(area), MasterBuildingExtensions::GetBuildingSetting);
}

const MasterStreamRoomSetting* BuildingAreaExtensions::GetStreamRoomSetting(Area area) {
  return MasterDataManager::Current().StreamRoomSetting->GetRecordById(
      area.MasterStreamRoomSettingId);
}

const MasterArea* BuildingAreaExtensions::GetArea(Area area) {
  return Ask(GetBuilding(area), MasterBuildingExtensions::GetEntranceArea);
}

const MasterWorld* BuildingAreaExtensions::GetWorld(Area area) {
  return Ask(GetBuilding(area), MasterBuildingExtensions::GetWorld);
}

std::string BuildingAreaExtensions::GetAreaName(Area area) {
  // A building called Tower and room 203 give "Tower 203"; without a building row the space and
  // the number remain.
  return Ask(GetBuilding(area), MasterBuildingExtensions::LocalizedName).Str() + " " +
         std::to_string(area.RoomNumber);
}

bool BuildingAreaExtensions::IsJoinSessionRandomly(Area area) {
  // Because of the negation, a missing style counts as random: the field defaults to false and the
  // answer is true.
  return !Ask(GetStreamRoomSetting(area), &MasterStreamRoomSetting::IsSingleInstance);
}

int32_t BuildingAreaExtensions::GetParticipantLimit(Area area) {
  return Ask(GetBuilding(area), &MasterBuilding::ParticipaintLimit);
}

bool BuildingAreaExtensions::GetTextChatAllowed(Area area) {
  return Ask(GetBuilding(area), &MasterBuilding::TextChatAllowed);
}

const MasterSpawnPoint* BuildingAreaExtensions::GetSpawnPoint(Area area) {
  return AskByKind(area, Lobbies::GetEntranceSpawnPoint, Styles::GetSpawnPoint);
}

TransformPoint BuildingAreaExtensions::SpawnTransformPoint(Area area) {
  // Two steps can come up empty, the setting or style and then its spawn point; either way a
  // default point results.
  return Ask(GetSpawnPoint(area), MasterSpawnPointExtensions::TransformPoint);
}

std::string BuildingAreaExtensions::GetSceneAssetId(Area area) {
  return AskByKind(area, &MasterBuildingSetting::EntranceAssetId,
                   &MasterStreamRoomSetting::AssetId);
}

const MasterBgm* BuildingAreaExtensions::GetBgm(Area area) {
  return AskByKind(area, Lobbies::GetBgm, Styles::GetBgm);
}

const MasterAmbient* BuildingAreaExtensions::GetAmbient(Area area) {
  return AskByKind(area, Lobbies::GetAmbient, Styles::GetAmbient);
}

std::vector<const MasterWebviewDisplay*> BuildingAreaExtensions::GetWebviewDisplays(Area area) {
  // Asks the style whatever the kind of area, so the building's setting is not consulted for a
  // lobby.
  return Ask(GetStreamRoomSetting(area), Styles::GetWebviewDisplays);
}

std::vector<const MasterTalkTheme*> BuildingAreaExtensions::GetTalkThemes(Area area) {
  return Ask(GetStreamRoomSetting(area), Styles::GetTalkThemes);
}

std::vector<const MasterRecommendDisplay*> BuildingAreaExtensions::GetRecommendDisplays(Area area) {
  // For a stream room GetEntranceArea hands on an empty area, so the room's own building is not
  // asked and its lobby's displays do not appear in the room.
  return Ask(GetBuildingSetting(GetEntranceArea(area)), Lobbies::GetRecommendDisplays);
}

// The area is taken by value because the coroutine still reads it after the request has come back.
Task<std::shared_ptr<BuildingRoomWithFloorData>>
BuildingAreaExtensions::GetBuildingRoomWithFloorDataAsync(BuildingArea area, CancelToken token) {
  const BuildingRoomListResponse response =
      co_await NetworkClientArea::Current().RequestBuildingRoomListAsync(
          {area.MasterBuildingId, area.FloorNumber}, RequestLevel::Silent, token);
  std::optional<BuildingRoomData> room;
  std::vector<BuildingRoomData> inUse;
  for (const BuildingRoomData& one : response.Rooms) {
    // The first match stays, and it is taken before the test for use. Asked for 203 on floor 2,
    // with 201 in use and 203 unused, the result is room 203 with floor data that holds only 201.
    if (!room && one.BuildingArea->RoomNumber == area.RoomNumber) room = one;
    if (BuildingRoomDataExtensions::IsNotUnUsedRoom(one) &&
        one.BuildingArea->FloorNumber == area.FloorNumber) {
      inUse.push_back(one);
    }
  }
  if (!room) throw Canceled();
  co_return std::make_shared<BuildingRoomWithFloorData>(*room, BuildingFloorData(inUse));
}

const MasterAreaPortal* BuildingRoomDataExtensions::GetExitAreaPortal(Room room) {
  return Ask(GetStreamRoomSetting(room), Styles::GetExitAreaPortal);
}

}  // namespace Zorvan
