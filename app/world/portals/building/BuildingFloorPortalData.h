#pragma once

#include <string>

#include "app/world/building/BuildingRoomWithFloorData.h"
#include "app/world/portals/PortalObjectData.h"

namespace Zorvan {

// A door within a building: into a stream room, out of one, or to the floor guide.
class BuildingFloorPortalData : public PortalObjectData {
 public:
  using PortalType = BuildingFloorPortalType;

  explicit BuildingFloorPortalData(BuildingDoor door);

  Vector3 Position() const override;
  Quaternion Rotation() const override;
  bool IsVisible() const override { return true; }
  float FloorPortalRadius() const;

  const BuildingArea& buildingArea() const { return *buildingRoom.BuildingArea; }
  bool isEntranceExit() const { return portalType == PortalType::EntranceExit; }
  bool isStreamRoomEnter() const { return portalType == PortalType::StreamRoomEnter; }
  bool isStreamRoomExit() const { return portalType == PortalType::StreamRoomExit; }

  bool hasPortalText() const { return !buildingRoom.PortalText.IsEmpty(); }
  std::string streamRoomEnterPortalText() const;
  std::string portalText() const {
    return isStreamRoomEnter() ? streamRoomEnterPortalText() : "EXIT";
  }
  // Empty with the default text, which names the performer already.
  std::string liverNameToShow() const {
    return hasPortalText() ? buildingRoom.LiverCharacterName.Str() : "";
  }

  // Asks the server for the room behind the door. Keep the data alive meanwhile.
  Task<> BuildWarpParamAsync(CancelToken token);
  // The lobby's own spawn point where the room has none before its door.
  TransformPoint GetStreamRoomExitSpawnPoint() const;

  const MasterAreaPortal* const areaPortal;
  const BuildingRoomData buildingRoom;
  const MasterBuildingSetting* const buildingSetting;
  const PortalType portalType;
  const std::int32_t roomNumberOnFloor;
  // Carries the room's signboard; 0 for none.
  std::int32_t targetPosterNpcId = 0;

 private:
  TransformPoint Arrival() const;
};

}  // namespace Zorvan
