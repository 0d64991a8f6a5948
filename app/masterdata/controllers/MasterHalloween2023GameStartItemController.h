/*
 * Looks up the game's start items by ItemId, which is a column of its own and not the id that
 * GetRecordById takes.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023GameStartItemController
    : public MasterController<MasterHalloween2023GameStartItem> {
 public:
  using MasterController::MasterController;

  // None when the item is no cleaner.
  const MasterHalloween2023GameStartItem* TryGetRecordByItemId(std::int32_t itemId) const {
    return Data().FirstOrNone(&MasterHalloween2023GameStartItem::ItemId, itemId);
  }
  // Rests on the lookup above, so the two cannot disagree.
  bool HasRecordByItemId(std::int32_t itemId) const {
    return TryGetRecordByItemId(itemId) != nullptr;
  }
};

}  // namespace Zorvan
