/*
 * Declares the secured POST request that asks which live rooms are in use in given areas.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/area/AreaRecords.h"

namespace Zorvan {

struct AreaApi {
  API_GROUP(AreaApi);
  OPERATION(AreaLiveRoomPost, Post, "/area/liveRoom", Secured, AreaLiveRoomRequest,
            AreaLiveRoomResponse);
};

}  // namespace Zorvan
