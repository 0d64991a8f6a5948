#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/ItemTables.h"

namespace Zorvan {

struct MasterPresentableItemExtensions {
  static Term OpenTerm(const MasterPresentableItem& row) { return {row.OpenAt, row.ClosesAt}; }
};

// What may be passed on to somebody else.
class MasterPresentableItemController : public MasterController<MasterPresentableItem> {
 public:
  using MasterController::MasterController;

  const MasterPresentableItem* TryGetRecordByItemId(std::int32_t itemId) const {
    return GetRecordsByAreaId(itemId).FirstOrNone();
  }
  const MasterPresentableItem* TryGetRecordByReceivedId(std::int32_t itemId) const {
    return Data().FirstOrNone(&MasterPresentableItem::ReceivedMasterItemId, itemId);
  }
  // All rows of an item.
  Rows<const MasterPresentableItem*> GetRecordsByAreaId(std::int32_t itemId) const {
    return Data().Where(&MasterPresentableItem::MasterItemId, itemId);
  }
  bool HasOpeningRecord() const {
    return Data().FirstOrNone([](const MasterPresentableItem* row) {
      return MasterPresentableItemExtensions::OpenTerm(*row).IsOpen();
    });
  }
};

}  // namespace Zorvan
