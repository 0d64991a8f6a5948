#include "app/masterdata/controllers/MasterTutorialTipController.h"

#include "app/masterdata/OpenTermExtension.h"

namespace Zorvan {

namespace {

// Reached only from other pages.
constexpr int32_t UnlistedTipId = 100000;

std::vector<String> AssetKeys(const MasterTutorialTip* tip) {
  return MasterTutorialTipExtensions::GetAssetKeys(*tip);
}

}  // namespace

Rows<const MasterTutorialTip*> MasterTutorialTipController::GetOpeningRecordsByTutorialType(
    int32_t type) const {
  return Data()
      .Where(&MasterTutorialTip::TutorialType, type)
      .Where([](const MasterTutorialTip* tip) { return tip->Id != UnlistedTipId; })
      .Where(OpenTermExtension::WhenOpen);
}

Rows<String> MasterTutorialTipController::GetExpiredAssetKeys() const {
  return FilterKeys(GetAllAssetKeys(),
                    Data().Where(OpenTermExtension::WhenNotClosed).SelectMany(AssetKeys));
}

Rows<String> MasterTutorialTipController::GetAllAssetKeys() const {
  return Data().SelectMany(AssetKeys);
}

}  // namespace Zorvan
