#pragma once

#include <vector>

#include "app/api/ops/building/BuildingRecords.h"

namespace Zorvan {

struct MasterAreaPortal;
struct MasterBuilding;
struct MasterBuildingSetting;

// One floor of a building: its lobby and its stream rooms.
class BuildingFloorData {
 public:
  explicit BuildingFloorData(const std::vector<BuildingRoomData>& rooms);

  // These go by the lobby, and fail without one.
  int32_t floorNo() const { return entranceFloorRoom->BuildingArea->FloorNumber; }
  int32_t buildingId() const { return entranceFloorRoom->BuildingArea->MasterBuildingId; }
  const MasterBuilding* building() const;
  const MasterBuildingSetting* buildingSetting() const;
  const MasterAreaPortal* exitAreaPortal() const;
  // The ids of the building areas, the lobby's first.
  std::vector<int64_t> GetContainedMasterAreaIds() const;

  Box<BuildingRoomData> entranceFloorRoom;
  std::vector<BuildingRoomData> streamRooms;
};

}  // namespace Zorvan
