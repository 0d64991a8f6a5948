/*
 * Carries the area record, and possibly a performer's own room, into a scene and answers the
 * scene's questions about landscape from that record. Both are fixed at construction, so another
 * room needs new parameters.
 */
#pragma once

#include <memory>

#include "app/core/scene/AreaControlSceneParams.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

class LiverCustomRoomDetail;

class MasterAreaSceneParams : public AreaControlSceneParams {
 public:
  // The members have the same names as their types, so inside the class the types are only reached
  // with Zorvan:: in front.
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
