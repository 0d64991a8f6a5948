/*
 * Resolves a display to the asset row of its group that is open at the time of the call, so
 * repeated calls can return different rows.
 */
#include "app/masterdata/controllers/MasterWebviewDisplayController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterWebviewDisplayAssetController.h"

namespace Zorvan {

const MasterWebviewDisplayAsset* MasterWebviewDisplayExtensions::GetAsset(
    const MasterWebviewDisplay& display) {
  return MasterDataManager::Current().WebviewDisplayAsset->GetRecordByGroupIdWhereOpen(
      display.DisplayAssetGroupId);
}

}  // namespace Zorvan
