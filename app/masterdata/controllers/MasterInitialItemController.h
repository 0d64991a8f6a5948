/*
 * Tells whether an item belongs to the initial set, by looking for a row with its ItemId.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ItemTables.h"

namespace Zorvan {

// What everybody owns from the start.
class MasterInitialItemController : public MasterController<MasterInitialItem> {
 public:
  using MasterController::MasterController;

  const MasterInitialItem* GetRecordByItemId(std::int32_t itemId) const {
    return Data().FirstOrNone(&MasterInitialItem::ItemId, itemId);
  }
  // Mere presence of a row decides; nothing else in it is looked at.
  bool IsInitialItem(std::int32_t itemId) const { return GetRecordByItemId(itemId) != nullptr; }
};

}  // namespace Zorvan
