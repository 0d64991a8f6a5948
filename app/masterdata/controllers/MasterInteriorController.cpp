/*
 * Finds an interior by its item and lists the FileName column as the table's asset keys.
 */
#include "app/masterdata/controllers/MasterInteriorController.h"

namespace Zorvan {

const MasterInterior* MasterInteriorController::GetRecordByItemId(int32_t itemId) const {
  return Data().FirstOrNone(&MasterInterior::ItemId, itemId);
}

Rows<String> MasterInteriorController::GetAllAssetKeys() const {
  return Data().Select(&MasterInterior::FileName);
}

}  // namespace Zorvan
