#pragma once

#include "app/masterdata/tables/LiveTables.h"
#include "app/world/areas/AreaArrivalParams.h"

namespace Zorvan {

// What a viewer enters a show with.
struct LiveSceneParams : AreaArrivalParams {
  LiveSceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint, const MasterLive* live)
      : AreaArrivalParams(std::move(area), spawnPoint), LiveRecord(live) {}

  std::int32_t LiveId() const { return LiveRecord->Id; }
  const MasterLive* const LiveRecord;
};

}  // namespace Zorvan
