#include "app/masterdata/controllers/MasterEventTipController.h"

#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

namespace {

std::vector<String> AssetKeys(const MasterEventTip* tip) {
  return MasterEventTipExtensions::GetAssetKeys(*tip);
}

}  // namespace

Rows<String> MasterEventTipController::GetAssetKeysOnAreaTransition(const MasterArea& area) const {
  return GetRecordsByAreaId(area.Id).SelectMany(AssetKeys);
}

Rows<String> MasterEventTipController::GetExpiredAssetKeys() const {
  return FilterKeys(GetAllAssetKeys(),
                    Data().Where(OpenTermExtension::WhenNotClosed).SelectMany(AssetKeys));
}

Rows<String> MasterEventTipController::GetAllAssetKeys() const {
  return Data().SelectMany(AssetKeys);
}

}  // namespace Zorvan
