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
  explicit MasterAreaSceneParams(Box<Zorvan::MasterArea> area,
 std::shared_ptr<const Zorvan::LiverCustomRoomDetail> customRoom = nullptr)
      : MasterArea(std::move(area)), LiverCustomRoomDetail(std::move(customRoom)) {}

  std::int32_t AreaId() const { return MasterArea->Id; }
  bool LandscapeViewAllowed() const override { return MasterArea->LandscapeViewAllowed; }
  // Karaoke is sung in landscape.
  bool IsForceLandscapeScene() const override {
    return MasterArea->Type == EnumAreaType::KARAOKE_FRONT || MasterArea->Type == EnumAreaType::KARAOKE_ROOM ||
           MasterArea->Type == EnumAreaType::KARAOKE_ARCHIVE_ROOM;
  }

  const Box<Zorvan::MasterArea> MasterArea;
  // A performer's own room in place of the area's, or none.
  const std::shared_ptr<const Zorvan::LiverCustomRoomDetail> LiverCustomRoomDetail;
};

}  // namespace Zorvan
