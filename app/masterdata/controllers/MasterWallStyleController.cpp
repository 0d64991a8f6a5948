/*
 * Looks up a wall style by the item that grants it, null if there is none, and lists the styles'
 * asset addresses.
 */
#include "app/masterdata/controllers/MasterWallStyleController.h"

namespace Zorvan {

const MasterWallStyle* MasterWallStyleController::GetRecordByItemId(int32_t itemId) const {
  return Data().FirstOrNone(&MasterWallStyle::ItemId, itemId);
}

Rows<String> MasterWallStyleController::GetAllAssetKeys() const {
  return Data().Select(&MasterWallStyle::AssetAddress);
}

}  // namespace Zorvan
