#include "app/masterdata/controllers/MasterLiverRankController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterLiverRankRoomGroupController.h"

namespace Zorvan {

Rows<const MasterLiverRankRoomGroup*> MasterLiverRankExtensions::GetLiverRankRoomGroups(
    const MasterLiverRank* rank) {
  return MasterDataManager::Current().LiverRankRoomGroup->GetRecordsByGroupId(
      rank ? rank->LiverRankRoomGroupId : -1);
}

Rows<int32_t> MasterLiverRankExtensions::GetLiveRoomIds(const MasterLiverRank* rank) {
  return GetLiverRankRoomGroups(rank).Select(&MasterLiverRankRoomGroup::LiveRoomId);
}

Rows<const MasterLiveRoom*> MasterLiverRankExtensions::GetLiveRooms(const MasterLiverRank* rank) {
  return GetLiveRoomIds(rank).Select(
      [](int32_t id) { return MasterDataManager::Current().LiveRoom->GetRecordById(id); });
}

}  // namespace Zorvan
