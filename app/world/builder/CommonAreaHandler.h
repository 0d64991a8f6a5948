/*
 * Describes an ordinary area from its MasterArea record: plain settings are read straight from the
 * fields, and the rest is worked out by MasterAreaExtensions. The handler keeps the record by
 * value, so it does not depend on the scene parameters it was made from.
 */
#pragma once

#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/world/builder/SceneAssetAreaHandler.h"

namespace Zorvan {

class CommonAreaHandler : public SceneAssetAreaHandler<MasterArea> {
 public:
  using SceneAssetAreaHandler::SceneAssetAreaHandler;

  std::string AreaName() const override { return MasterAreaExtensions::LocalizedName(AreaData); }
  std::int32_t AreaMotionGroupId() const override { return AreaData.AreaMotionGroupId; }
  std::string AreaMotionButtonAssetId() const override { return AreaData.AreaMotionButtonAssetId; }
  std::int32_t VoiceMinDistance() const override { return AreaData.VoiceMinDistance; }
  std::int32_t VoiceMaxDistance() const override { return AreaData.VoiceMaxDistance; }
  bool LandscapeViewAllowed() const override { return AreaData.LandscapeViewAllowed; }
  bool UiCameraAllowed() const override { return AreaData.UiCameraAllowed; }
  std::int32_t SpawnPointGroupId() const override { return AreaData.SpawnPointGroupId; }

  std::vector<std::string> GetSceneAssetsKeys() const override {
    // LoadAsync asks this once, so a set of scenes that changes with the time takes effect at the
    // next load.
    return MasterAreaExtensions::GetAreaAssetIdsForCurrentDateTime(AreaData);
  }
  std::vector<const MasterTalkTheme*> GetTalkThemes() const override {
    // Nothing is kept between calls; the list is worked out anew each time.
    return MasterAreaExtensions::GetTalkThemeWhereIsOpen(AreaData);
  }
  std::vector<const MasterWebviewDisplay*> GetWebviewDisplays() const override {
    return MasterAreaExtensions::GetWebviewDisplayWhereIsOpen(AreaData);
  }
  // Ordinary areas have none, and whoever asks gets an empty list instead of a failure.
  std::vector<const MasterRecommendDisplay*> GetRecommendDisplays() const override { return {}; }
  std::string GetBgmKey() const override { return MasterAreaExtensions::GetBgmKey(AreaData); }
  std::string GetAmbientKey() const override {
    return MasterAreaExtensions::GetAmbientKey(AreaData);
  }
};

}  // namespace Zorvan
