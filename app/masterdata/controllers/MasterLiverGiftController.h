#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

struct MasterLiverGiftExtensions {
  // A closing date counts only for a gift that also expires.
  static bool IsOpening(const MasterLiverGift& row, DateTime now = ServerDateTime::Now()) {
    return !row.CloseDate || !row.ExpirationSpan || *row.CloseDate > now;
  }
  static bool IsEffectEnable(const MasterLiverGift& row) { return row.GiftEffectGroupId != 0; }
};

class MasterLiverGiftController : public MasterController<MasterLiverGift> {
 public:
  using MasterController::MasterController;

  const MasterLiverGift* TryGetRecordByItemId(int32_t masterItemId) const {
    return Data().FirstOrNone(&MasterLiverGift::ItemId, masterItemId);
  }
  bool HasOpeningRecord() const {
    return Data().FirstOrNone(
        [](const MasterLiverGift* row) { return MasterLiverGiftExtensions::IsOpening(*row); });
  }
};

}  // namespace Zorvan
