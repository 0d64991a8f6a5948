/*
 * Carries what a building scene starts from: the room with its floor, and optionally a performer's
 * own room. Both are const pointers to const data, so a change means making a new object instead
 * of editing this one.
 */
#pragma once

#include "app/world/areas/AreaSceneParams.h"

namespace Zorvan {

class BuildingRoomWithFloorData;

class BuildingAreaSceneParam : public AreaControlSceneParams {
 public:
  explicit BuildingAreaSceneParam(
      std::shared_ptr<const Zorvan::BuildingRoomWithFloorData> room,
      std::shared_ptr<const Zorvan::LiverCustomRoomDetail> customRoom = nullptr)
      : BuildingRoomWithFloorData(std::move(room)), LiverCustomRoomDetail(std::move(customRoom)) {}

  bool LandscapeViewAllowed() const override;
  bool IsForceLandscapeScene() const override { return false; }

  const std::shared_ptr<const Zorvan::BuildingRoomWithFloorData> BuildingRoomWithFloorData;
  // A performer's own room in place of the style's, or none.
  const std::shared_ptr<const Zorvan::LiverCustomRoomDetail> LiverCustomRoomDetail;
};

}  // namespace Zorvan
