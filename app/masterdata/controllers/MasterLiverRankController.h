#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

class MasterLiverRankController : public MasterController<MasterLiverRank> {
 public:
  using MasterController::MasterController;
};

// The live rooms that a rank may use; no rank may use none.
struct MasterLiverRankExtensions {
  static Rows<const MasterLiverRankRoomGroup*> GetLiverRankRoomGroups(const MasterLiverRank* rank);
  static Rows<int32_t> GetLiveRoomIds(const MasterLiverRank* rank);
  // An id without a row gives none in its place.
  static Rows<const MasterLiveRoom*> GetLiveRooms(const MasterLiverRank* rank);
};

}  // namespace Zorvan
