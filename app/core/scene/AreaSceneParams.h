#pragma once

#include <memory>

#include "app/core/SceneParam.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

class LiverCustomRoomDetail;

// What scenes of areas are entered with: it says how the screen may lie there.
class AreaControlSceneParams : public SceneParam {
 public:
  virtual bool LandscapeViewAllowed() const = 0;
  virtual bool IsForceLandscapeScene() const = 0;
};

class MasterAreaSceneParams : public AreaControlSceneParams {
 public:
  explicit MasterAreaSceneParams(Box<MasterArea> area,
                                 std::shared_ptr<const LiverCustomRoomDetail> customRoom = nullptr)
      : Area(std::move(area)), CustomRoom(std::move(customRoom)) {}

  std::int32_t AreaId() const { return Area->Id; }
  bool LandscapeViewAllowed() const override { return Area->LandscapeViewAllowed; }
  // Karaoke is sung in landscape.
  bool IsForceLandscapeScene() const override {
    return Area->Type == EnumAreaType::KARAOKE_FRONT || Area->Type == EnumAreaType::KARAOKE_ROOM ||
           Area->Type == EnumAreaType::KARAOKE_ARCHIVE_ROOM;
  }

  const Box<MasterArea> Area;
  // A performer's own room in place of the area's, or none.
  const std::shared_ptr<const LiverCustomRoomDetail> CustomRoom;
};

}  // namespace Zorvan
