#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterInteriorPartController : public MasterController<MasterInteriorPart> {
 public:
  using MasterController::MasterController;

  // The kind that limits how many of an item's interior fit into a room; most have none.
  const MasterInteriorPart* TryGetRecordByItemId(int32_t itemId) const;
};

}  // namespace Zorvan
