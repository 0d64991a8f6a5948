#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterGiftController : public MasterController<MasterGift> {
 public:
  using MasterController::MasterController;

  const MasterGift* TryGetRecordByItemId(std::int32_t itemId) const {
    return Data().FirstOrNone(&MasterGift::ItemId, itemId);
  }
  // The first that can be had now; a span of 0 days never ends.
  const MasterGift* TryGetRecordByNowEvent() const {
    return Data().FirstOrNone([now = ServerDateTime::Now()](const MasterGift* row) {
      return !row->CloseDate || row->ExpirationSpan == 0 || *row->CloseDate > now;
    });
  }
};

}  // namespace Zorvan
