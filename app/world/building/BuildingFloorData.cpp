/*
 * Sorts the rooms of a floor into its lobby and its stream rooms, then answers questions about the
 * building through the lobby's area.
 */
#include "app/world/building/BuildingFloorData.h"

#include "app/masterdata/controllers/MasterBuildingSettingController.h"
#include "app/world/building/BuildingAreaExtensions.h"

namespace Zorvan {

BuildingFloorData::BuildingFloorData(const std::vector<BuildingRoomData>& rooms) {
  for (const BuildingRoomData& room : rooms) {
    const auto type = room.BuildingArea->BuildingAreaType;
    // Stream rooms keep the order of the input, rooms of other types are dropped, and of several
    // lobbies the last would stay.
    if (type == EnumBuildingAreaType::STREAM_ROOM) streamRooms.push_back(room);
    if (type == EnumBuildingAreaType::ENTRANCE_FLOOR) entranceFloorRoom = room;
  }
}

const MasterBuilding* BuildingFloorData::building() const {
  return BuildingAreaExtensions::GetBuilding(*entranceFloorRoom->BuildingArea);
}

const MasterBuildingSetting* BuildingFloorData::buildingSetting() const {
  return BuildingAreaExtensions::GetBuildingSetting(*entranceFloorRoom->BuildingArea);
}

const MasterAreaPortal* BuildingFloorData::exitAreaPortal() const {
  const MasterBuildingSetting* setting = buildingSetting();
  // A building without a setting has no portal here, so callers must be ready for null.
  return setting ? MasterBuildingSettingExtensions::GetExitAreaPortal(*setting) : nullptr;
}

std::vector<int64_t> BuildingFloorData::GetContainedMasterAreaIds() const {
  // A lobby with id 10 and stream rooms 11 and 12 give {10, 11, 12}.
  std::vector<int64_t> ids{entranceFloorRoom->BuildingArea->Id};
  for (const BuildingRoomData& room : streamRooms) ids.push_back(room.BuildingArea->Id);
  return ids;
}

}  // namespace Zorvan
