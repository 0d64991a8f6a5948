/*
 * Collects the asset keys of the recommend displays, once for the whole table and once for the
 * rows that have not closed, and hands both lists to FilterKeys to get the expired ones.
 */
#include "app/masterdata/controllers/MasterRecommendDisplayController.h"

#include "app/masterdata/OpenTermExtension.h"

namespace Zorvan {

namespace {

String AssetKey(const MasterRecommendDisplay* display) {
  return MasterRecommendDisplayExtensions::LocalizedDefaultAssetId(*display);
}

}  // namespace

Rows<String> MasterRecommendDisplayController::GetExpiredAssetKeys() const {
  // A key shared by a closed row and one that has not closed stands in both lists.
  return FilterKeys(GetAllAssetKeys(),
                    Data().Where(OpenTermExtension::WhenNotClosed).Select(AssetKey));
}

Rows<String> MasterRecommendDisplayController::GetAllAssetKeys() const {
  return Data().Select(AssetKey);
}

}  // namespace Zorvan
