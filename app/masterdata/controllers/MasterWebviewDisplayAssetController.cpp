/*
 * Picks the first row of a display asset group that is open now, or none when no row of the group
 * is.
 */
#include "app/masterdata/controllers/MasterWebviewDisplayAssetController.h"

#include "app/masterdata/OpenTermExtension.h"

namespace Zorvan {

const MasterWebviewDisplayAsset* MasterWebviewDisplayAssetController::GetRecordByGroupIdWhereOpen(
    int32_t groupId) const {
  return Data()
      .Where(&MasterWebviewDisplayAsset::GroupId, groupId)
      .FirstOrNone(OpenTermExtension::WhenOpen);
}

}  // namespace Zorvan
