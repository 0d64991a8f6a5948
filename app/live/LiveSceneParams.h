#pragma once

#include "app/masterdata/tables/LiveTables.h"
#include "app/world/areas/AreaArrivalParams.h"

namespace Zorvan {

// What the scenes of shows, gifting rooms and forums are entered with.

// Of a viewer.
struct LiveSceneParams : AreaArrivalParams {
  LiveSceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint, const MasterLive* live)
      : AreaArrivalParams(std::move(area), spawnPoint), LiveRecord(live) {}

  std::int32_t LiveId() const { return LiveRecord->Id; }
  const MasterLive* const LiveRecord;
};

struct GiftingRoomSceneParams : AreaArrivalParams {
  GiftingRoomSceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint,
                         std::int32_t meegreeId, std::int64_t meegreeSectionId)
      : AreaArrivalParams(std::move(area), spawnPoint),
        MeegreeId(meegreeId),
        MeegreeSectionId(meegreeSectionId) {}

  const std::int32_t MeegreeId;
  const std::int64_t MeegreeSectionId;
};

struct ForumSceneParams : AreaArrivalParams {
  using AreaArrivalParams::AreaArrivalParams;
};

}  // namespace Zorvan
