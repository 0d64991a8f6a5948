#include "app/masterdata/controllers/MasterAbdlTipController.h"

#include "app/masterdata/OpenTermExtension.h"

namespace Zorvan {

namespace {

String AssetKey(const MasterAbdlTip* tip) {
  return MasterAbdlTipExtensions::LocalizedImageAddress(*tip);
}

}  // namespace

Rows<const MasterAbdlTip*> MasterAbdlTipController::GetOpeningRecordsBySceneType(
    EnumAbdlTipsSceneType sceneType) const {
  return Data().Where(&MasterAbdlTip::SceneType, sceneType).Where(OpenTermExtension::WhenOpen);
}

Rows<String> MasterAbdlTipController::GetExpiredAssetKeys() const {
  return FilterKeys(GetAllAssetKeys(),
                    Data().Where(OpenTermExtension::WhenNotClosed).Select(AssetKey));
}

Rows<String> MasterAbdlTipController::GetAllAssetKeys() const { return Data().Select(AssetKey); }

}  // namespace Zorvan
