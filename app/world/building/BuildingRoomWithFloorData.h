#pragma once

#include <map>
#include <optional>

#include "app/core/util/TransformPoint.h"
#include "app/world/building/BuildingFloorData.h"

namespace Zorvan {

struct MasterNpc;
struct MasterSpawnPoint;

enum class BuildingFloorPortalType { EntranceExit, StreamRoomEnter, StreamRoomExit };

// A door of a lobby or a stream room, from which its portal is made.
struct BuildingDoor {
  const MasterAreaPortal* AreaPortal;
  // Where it leads; for the way out of the building, the lobby itself.
  BuildingRoomData Room;
  BuildingFloorPortalType Type;
  // Of the stream room that it leads out of; 0 for other doors.
  int32_t RoomNumberOnFloor = 0;
};

// A room with its floor, as they were when the server was asked.
class BuildingRoomWithFloorData {
 public:
  BuildingRoomWithFloorData(BuildingRoomData room, BuildingFloorData floor)
      : buildingRoomData(std::move(room)), buildingFloorData(std::move(floor)) {}

  const BuildingArea& buildingArea() const { return *buildingRoomData.BuildingArea; }
  const MasterBuilding* building() const;
  const MasterBuildingSetting* buildingSetting() const;
  // By the rooms' numbers on the floor, which count the slots that are filled.
  const std::map<int32_t, const MasterAreaPortal*>& roomNoEntranceAreaPortalDict() const;
  const std::map<int32_t, const MasterSpawnPoint*>& roomNoExitSpawnPointDict() const;

  // A door whose portal row is missing is left out.
  std::vector<BuildingDoor> GetBuildingFloorPortals() const;
  std::vector<BuildingDoor> GetBuildingFloorPortalDataListForEntrance() const;
  std::vector<BuildingDoor> GetBuildingFloorPortalDataListForStreamRoom() const;
  std::vector<const MasterNpc*> GetNpcs() const;

  BuildingRoomData buildingRoomData;
  BuildingFloorData buildingFloorData;
  TransformPoint spawnPoint;

 private:
  mutable std::optional<std::map<int32_t, const MasterAreaPortal*>> _entrances;
  mutable std::optional<std::map<int32_t, const MasterSpawnPoint*>> _exits;
};

}  // namespace Zorvan
