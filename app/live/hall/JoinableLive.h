#pragma once

#include "app/api/ops/specialevent/SpecialEventRecords.h"

namespace Zorvan {

// The first show in this hall that the player may join, in the server's order; none without one.
const MasterLive* FindJoinableLive(std::int32_t areaId, SpecialEventStatus status);

}  // namespace Zorvan
