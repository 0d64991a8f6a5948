#pragma once

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

struct AreaLiveRoomData;
struct BuildingArea;
struct BuildingRecommendListRequest;
struct BuildingRecommendListResponse;
struct BuildingRoomListRequest;
struct BuildingRoomListResponse;

// Areas and buildings: where performers have a live room.
class NetworkClientArea : protected NetworkClientCore {
 public:
  static NetworkClientArea& Current();

  Task<List<AreaLiveRoomData>> RequestAreaLiverRoomGetAsync(
      std::vector<std::int32_t> areaIds, RequestLevel level = RequestLevel::Silent,
      CancelToken token = {});
  Task<List<std::int32_t>> GetInUseAreaIdsAsync(std::vector<std::int32_t> areaIds,
                                                RequestLevel level = RequestLevel::Transparent,
                                                CancelToken token = {});
  Task<bool> IsInUsedAreaAsync(std::int32_t areaId);

  Task<BuildingRoomListResponse> RequestBuildingRoomListAsync(
      BuildingRoomListRequest request, RequestLevel level = RequestLevel::Silent,
      CancelToken token = {});
  Task<bool> IsInUsedBuildingRoomAsync(BuildingArea buildingArea);
  Task<BuildingRecommendListResponse> RequestBuildingRecommendListAsync(
      BuildingRecommendListRequest request, RequestLevel level = RequestLevel::Silent,
      CancelToken token = {});
};

}  // namespace Zorvan
