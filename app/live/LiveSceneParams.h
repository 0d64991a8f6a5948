#pragma once

#include "app/core/scene/EndsWhenLeft.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "app/world/areas/AreaArrivalParams.h"

namespace Zorvan {

// What a viewer enters a show with.
struct LiveSceneParams : AreaArrivalParams, EndsWhenLeft {
  LiveSceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint, const MasterLive* live)
      : AreaArrivalParams(std::move(area), spawnPoint), LiveRecord(live) {}

  std::int32_t LiveId() const { return LiveRecord->Id; }
  // The city lets nobody in after its end.
  bool IsOver() const override { return MasterLiveExtensions::IsClosed(*LiveRecord); }
  const MasterLive* const LiveRecord;
};

}  // namespace Zorvan
