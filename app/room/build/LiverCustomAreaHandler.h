/*
 * Answers for an area with the data of a performer's room. The getters read the name and the
 * Setting of the room's detail or give fixed values, and LoadAsync and UnloadAsync pass the same
 * detail to one builder. That builder remembers which scene it opened, so a room must be unloaded
 * through the handler that loaded it.
 */
#pragma once

#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/room/build/LiverCustomRoomBuilder.h"
#include "app/world/builder/AreaHandler.h"

namespace Zorvan {

class BuildingRoomWithFloorData;
struct MasterArea;

// Shows a performer's own room in place of an area's. The room's setting says what the place is
// like; the area's displays and sounds stay away.
template <class T>
class LiverCustomAreaHandler : public AreaHandlerOf<T> {
 public:
  // Copies the detail, so that a later change to the caller's room does not reach this handler.
  // The Setting that the copy points to is still shared.
  LiverCustomAreaHandler(T areaData, const Zorvan::LiverCustomRoomDetail& room)
      : AreaHandlerOf<T>(std::move(areaData)),
        LiverCustomRoomDetail(std::make_shared<Zorvan::LiverCustomRoomDetail>(room)) {}

  // Only the pointer is const. The builder is given this very object, not another copy.
  const std::shared_ptr<Zorvan::LiverCustomRoomDetail> LiverCustomRoomDetail;

  std::string AreaName() const override { return LiverCustomRoomDetail->Name; }
  std::int32_t AreaMotionGroupId() const override { return Setting().AreaMotionGroupId; }
  std::string AreaMotionButtonAssetId() const override { return Setting().AreaMotionButtonAssetId; }
  std::int32_t VoiceMinDistance() const override { return Setting().VoiceMinDistance; }
  std::int32_t VoiceMaxDistance() const override { return Setting().VoiceMaxDistance; }
  bool LandscapeViewAllowed() const override { return Setting().LandscapeViewAllowed; }
  bool UiCameraAllowed() const override { return Setting().UiCameraAllowed; }
  std::int32_t SpawnPointGroupId() const override { return 0; }
  std::vector<const MasterTalkTheme*> GetTalkThemes() const override { return {}; }
  std::vector<const MasterWebviewDisplay*> GetWebviewDisplays() const override { return {}; }
  std::vector<const MasterRecommendDisplay*> GetRecommendDisplays() const override { return {}; }
  std::string GetBgmKey() const override { return ""; }
  std::string GetAmbientKey() const override { return ""; }

  // The area's factories are ignored, since the builder brings in a whole scene of its own.
  Task<> LoadAsync(AreaHandler::Factories, CancelToken token) override {
    co_await _builder->BuildRoomAsync(LiverCustomRoomDetail, token);
  }
  Task<> UnloadAsync(CancelToken token) override {
    return _builder->UnloadRoomAsync(LiverCustomRoomDetail, token);
  }

 private:
  // Dereferenced without a test, so a detail must come with a Setting.
  const MasterLiverRoomCustomizeSetting& Setting() const { return *LiverCustomRoomDetail->Setting; }

  // One for each handler, because it holds the name of the scene to unload.
  std::shared_ptr<LiverCustomRoomBuilder> _builder = std::make_shared<LiverCustomRoomBuilder>();
};

using LiverCustomCommonAreaHandler = LiverCustomAreaHandler<MasterArea>;
using LiverCustomBuildingAreaHandler = LiverCustomAreaHandler<BuildingRoomWithFloorData>;

}  // namespace Zorvan
