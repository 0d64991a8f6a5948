#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterLiverGiftController : public MasterController<MasterLiverGift> {
 public:
  using MasterController::MasterController;

  const MasterLiverGift* TryGetRecordByItemId(int32_t masterItemId) const {
    return Data().FirstOrNone(&MasterLiverGift::ItemId, masterItemId);
  }
};

}  // namespace Zorvan
