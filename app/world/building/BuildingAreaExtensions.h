#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/api/ops/building/BuildingRecords.h"
#include "app/core/util/TransformPoint.h"
#include "engine/core/Task.h"

namespace Zorvan {

class BuildingRoomWithFloorData;
struct MasterAmbient;
struct MasterArea;
struct MasterAreaPortal;
struct MasterBgm;
struct MasterBuilding;
struct MasterBuildingSetting;
struct MasterRecommendDisplay;
struct MasterSpawnPoint;
struct MasterStreamRoomSetting;
struct MasterTalkTheme;
struct MasterWebviewDisplay;
struct MasterWorld;

// What the master data says of a room that the server named. A lobby has everything from its
// building's setting, a stream room from its style; a missing row gives none, nothing or 0.
struct BuildingAreaExtensions {
  using Area = const BuildingArea&;

  static bool IsEntranceFloor(Area area) {
    return area.BuildingAreaType == EnumBuildingAreaType::ENTRANCE_FLOOR;
  }
  static int32_t GetRoomNumberOnFloor(Area area) { return area.RoomNumber % 100; }
  // The area itself when it is a lobby, an empty one otherwise.
  static BuildingArea GetEntranceArea(Area area) {
    return IsEntranceFloor(area) ? area : BuildingArea();
  }

  static const MasterBuilding* GetBuilding(Area area);
  static const MasterBuildingSetting* GetBuildingSetting(Area area);
  static const MasterStreamRoomSetting* GetStreamRoomSetting(Area area);
  // Where the building stands.
  static const MasterArea* GetArea(Area area);
  static const MasterWorld* GetWorld(Area area);
  static std::string GetAreaName(Area area);

  static bool IsJoinSessionRandomly(Area area);
  static int32_t GetParticipantLimit(Area area);
  static bool GetTextChatAllowed(Area area);

  static const MasterSpawnPoint* GetSpawnPoint(Area area);
  static TransformPoint SpawnTransformPoint(Area area);
  static std::string GetSceneAssetId(Area area);
  static std::vector<std::string> GetSceneAssetIds(Area area) { return {GetSceneAssetId(area)}; }
  static const MasterBgm* GetBgm(Area area);
  static const MasterAmbient* GetAmbient(Area area);
  static std::vector<const MasterWebviewDisplay*> GetWebviewDisplays(Area area);
  static std::vector<const MasterTalkTheme*> GetTalkThemes(Area area);
  static std::vector<const MasterRecommendDisplay*> GetRecommendDisplays(Area area);

  // Asks the server, silently. Cancelled when the room is not on its floor any more.
  static Task<std::shared_ptr<BuildingRoomWithFloorData>> GetBuildingRoomWithFloorDataAsync(
      BuildingArea area, CancelToken token = {});
};

struct BuildingRoomDataExtensions {
  using Room = const BuildingRoomData&;

  static bool IsEntranceFloor(Room room) {
    return BuildingAreaExtensions::IsEntranceFloor(*room.BuildingArea);
  }
  static bool IsUsingLiveRoom(Room room) { return !room.LiverCharacterName.IsEmpty(); }
  static bool IsNotUnUsedRoom(Room room) { return IsUsingLiveRoom(room) || IsEntranceFloor(room); }
  static const MasterSpawnPoint* GetSpawnPoint(Room room) {
    return BuildingAreaExtensions::GetSpawnPoint(*room.BuildingArea);
  }
  static TransformPoint GetSpawnTransformPoint(Room room) {
    return BuildingAreaExtensions::SpawnTransformPoint(*room.BuildingArea);
  }
  static const MasterStreamRoomSetting* GetStreamRoomSetting(Room room) {
    return BuildingAreaExtensions::GetStreamRoomSetting(*room.BuildingArea);
  }
  static const MasterAreaPortal* GetExitAreaPortal(Room room);
};

}  // namespace Zorvan
