#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeRoomController : public MasterController<MasterKaraokeRoom> {
 public:
  using MasterController::MasterController;

  const MasterKaraokeRoom* TryGetRecordByAreaId(int32_t areaId) const {
    return Data().FirstOrNone(&MasterKaraokeRoom::AreaId, areaId);
  }
};

}  // namespace Zorvan
