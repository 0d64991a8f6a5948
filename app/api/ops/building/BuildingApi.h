/*
 * Declares the secured POST requests for a building's rooms and for the performers it recommends,
 * each with its own request and response record.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/building/BuildingRecords.h"

namespace Zorvan {

struct BuildingApi {
  API_GROUP(BuildingApi);
  OPERATION(BuildingRecommendListPost, Post, "/building/recommendList", Secured,
            BuildingRecommendListRequest, BuildingRecommendListResponse);
  OPERATION(BuildingRoomListPost, Post, "/building/roomList", Secured, BuildingRoomListRequest,
            BuildingRoomListResponse);
};

}  // namespace Zorvan
