/*
 * Finds the loading screen that is open now for a world.
 */
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"

#include "app/masterdata/OpenTermExtension.h"

namespace Zorvan {

const MasterExclusiveLoading* MasterExclusiveLoadingController::GetOpeningRecordByWorldId(
    int32_t worldId) const {
  // Param1 is a world id only in WORLD rows, so an area portal with the same number must be kept
  // out by type.
  return Data()
      .Where(&MasterExclusiveLoading::Type, EnumExclusiveLoadingType::WORLD)
      .Where(&MasterExclusiveLoading::Param1, worldId)
      .FirstOrNone(OpenTermExtension::WhenOpen);
}

}  // namespace Zorvan
