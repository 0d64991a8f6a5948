#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterMessageItemGiftController : public MasterController<MasterMessageItemGift> {
 public:
  using MasterController::MasterController;

  const MasterMessageItemGift* GetRecordByItemId(std::int32_t itemId) const {
    return Data().FirstOrNone(&MasterMessageItemGift::ItemId, itemId);
  }
  bool IsMessageItemGiftByItemId(std::int32_t itemId) const { return GetRecordByItemId(itemId); }
};

}  // namespace Zorvan
