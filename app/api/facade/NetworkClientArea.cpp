#include "app/api/facade/NetworkClientArea.h"

#include <algorithm>

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/area/AreaApi.h"
#include "app/api/ops/building/BuildingApi.h"

namespace Zorvan {

NetworkClientArea& NetworkClientArea::Current() { return Client(); }

Task<List<AreaLiveRoomData>> NetworkClientArea::RequestAreaLiverRoomGetAsync(
    std::vector<std::int32_t> areaIds, RequestLevel level, CancelToken token) {
  return Call<&AreaLiveRoomResponse::LiveRooms>(
      AreaApi::AreaLiveRoomPost, {.MasterAreaIds = areaIds}, token,
      {.Level = level, .OnError = CodePolicy::ShowUnlessSilent});
}

Task<List<std::int32_t>> NetworkClientArea::GetInUseAreaIdsAsync(std::vector<std::int32_t> areaIds,
                                                                 RequestLevel level,
                                                                 CancelToken token) {
  std::vector<std::int32_t> inUse;
  for (const AreaLiveRoomData& room :
       co_await RequestAreaLiverRoomGetAsync(areaIds, level, token)) {
    inUse.push_back(room.MasterAreaId);
  }
  co_return inUse;
}

Task<bool> NetworkClientArea::IsInUsedAreaAsync(std::int32_t areaId) {
  const List<std::int32_t> inUse = co_await GetInUseAreaIdsAsync({areaId}, RequestLevel::Silent);
  co_return std::ranges::count(inUse, areaId) > 0;
}

Task<BuildingRoomListResponse> NetworkClientArea::RequestBuildingRoomListAsync(
    BuildingRoomListRequest request, RequestLevel level, CancelToken token) {
  return Call(BuildingApi::BuildingRoomListPost, request, token,
              {.Level = level, .OnError = CodePolicy::ShowUnlessSilent});
}

Task<bool> NetworkClientArea::IsInUsedBuildingRoomAsync(BuildingArea buildingArea) {
  const BuildingRoomListResponse floor = co_await RequestBuildingRoomListAsync(
      {.MasterBuildingId = buildingArea.MasterBuildingId, .FloorNumber = buildingArea.FloorNumber});
  for (const BuildingRoomData& room : floor.Rooms) {
    if (room.BuildingArea && room.BuildingArea->Id == buildingArea.Id) {
      co_return !room.LiverCharacterName.empty();
    }
  }
  co_return false;
}

Task<BuildingRecommendListResponse> NetworkClientArea::RequestBuildingRecommendListAsync(
    BuildingRecommendListRequest request, RequestLevel level, CancelToken token) {
  return Call(BuildingApi::BuildingRecommendListPost, request, token,
              {.Level = level, .OnError = CodePolicy::ShowUnlessSilent});
}

}  // namespace Zorvan
