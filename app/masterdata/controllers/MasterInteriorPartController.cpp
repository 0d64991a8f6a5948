/*
 * Leads from an item to its interior row, and from there to the part record that PartsType names.
 */
#include "app/masterdata/controllers/MasterInteriorPartController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterInteriorController.h"

namespace Zorvan {

const MasterInteriorPart* MasterInteriorPartController::TryGetRecordByItemId(
    int32_t itemId) const {
  const MasterInterior* interior = Manager.Interior->GetRecordByItemId(itemId);
  // A missing interior and an absent PartsType both become 0, which means none.
  const int32_t partsType = interior ? interior->PartsType.value_or(0) : 0;
  return partsType ? GetRecordById(partsType) : nullptr;
}

}  // namespace Zorvan
