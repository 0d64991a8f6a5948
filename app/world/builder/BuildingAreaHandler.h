/*
 * Describes a room in a building from two sources. Rules that hold for the whole building, such as
 * voice distances, come from its record in _building; scenes, sounds, themes and displays are
 * looked up for the room itself through BuildingAreaExtensions. Loading and unloading are
 * inherited, and the load asks GetSceneAssetsKeys for what to fetch.
 */
#pragma once

#include "app/masterdata/tables/BuildingTables.h"
#include "app/world/builder/SceneAssetAreaHandler.h"
#include "app/world/building/BuildingAreaExtensions.h"
#include "app/world/building/BuildingRoomWithFloorData.h"

namespace Zorvan {

class BuildingAreaHandler : public SceneAssetAreaHandler<BuildingRoomWithFloorData> {
 public:
  // Throws for a building that the master data lacks.
  explicit BuildingAreaHandler(BuildingRoomWithFloorData room);

  std::string AreaName() const override { return BuildingAreaExtensions::GetAreaName(Area()); }
  std::int32_t AreaMotionGroupId() const override { return _building->AreaMotionGroupId; }
  std::string AreaMotionButtonAssetId() const override {
    return _building->AreaMotionButtonAssetId;
  }
  std::int32_t VoiceMinDistance() const override { return _building->VoiceMinDistance; }
  std::int32_t VoiceMaxDistance() const override { return _building->VoiceMaxDistance; }
  bool LandscapeViewAllowed() const override { return _building->LandscapeViewAllowed; }
  bool UiCameraAllowed() const override { return _building->UiCameraAllowed; }
  // Fixed for every building, whereas CommonAreaHandler reads the group from its area record.
  std::int32_t SpawnPointGroupId() const override { return 0; }

  std::vector<std::string> GetSceneAssetsKeys() const override {
    // Holds a single key, taken from the building's setting for a lobby and from the style for a
    // stream room.
    return BuildingAreaExtensions::GetSceneAssetIds(Area());
  }
  std::vector<const MasterTalkTheme*> GetTalkThemes() const override {
    return BuildingAreaExtensions::GetTalkThemes(Area());
  }
  std::vector<const MasterWebviewDisplay*> GetWebviewDisplays() const override {
    return BuildingAreaExtensions::GetWebviewDisplays(Area());
  }
  std::vector<const MasterRecommendDisplay*> GetRecommendDisplays() const override {
    return BuildingAreaExtensions::GetRecommendDisplays(Area());
  }
  std::string GetBgmKey() const override;
  std::string GetAmbientKey() const override;

 private:
  const BuildingArea& Area() const { return AreaData.buildingArea(); }

  // Read from AreaData, which the base class has filled by then; not null once the constructor is
  // through.
  const MasterBuilding* _building;
};

}  // namespace Zorvan
