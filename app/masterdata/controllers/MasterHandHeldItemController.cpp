/*
 * Leads from an item to the motion it is held with, by way of the item's hand-held row.
 */
#include "app/masterdata/controllers/MasterHandHeldItemController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"

namespace Zorvan {

const MasterAvatarMotion* MasterHandHeldItemController::GetAvatarMotion(
    std::int32_t equipItemId) const {
  const MasterHandHeldItem* item = Data().FirstOrNone(&MasterHandHeldItem::ItemId, equipItemId);
  // An item without a hand-held row has no MotionId to follow.
  return item ? Manager.AvatarMotion->GetRecordById(item->MotionId) : nullptr;
}

}  // namespace Zorvan
