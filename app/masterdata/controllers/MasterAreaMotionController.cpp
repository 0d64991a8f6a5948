#include "app/masterdata/controllers/MasterAreaMotionController.h"

#include "app/text/LocalizeUtil.h"

namespace Zorvan {

namespace {

String IconOf(const MasterAreaMotion* motion) {
  return MasterAreaMotionController::LocalizedAssetId(*motion);
}

}  // namespace

Rows<const MasterAreaMotion*> MasterAreaMotionController::GetRecordsByGroup(
    std::int32_t groupId) const {
  return Data().Where(&MasterAreaMotion::GroupId, groupId);
}

Rows<String> MasterAreaMotionController::GetAssetKeysOnAreaTransition(
    const MasterArea& area) const {
  return GetRecordsByGroup(area.AreaMotionGroupId).Select(IconOf);
}

Rows<String> MasterAreaMotionController::GetAllAssetKeys() const {
  return Data().Select(IconOf);
}

std::string MasterAreaMotionController::LocalizedAssetId(const MasterAreaMotion& motion) {
  return LocalizeUtil::GetLocalizeText(motion.AssetId, motion.AssetIdEn);
}

std::string MasterAreaMotionController::LocalizedOnceOnlyMessage(const MasterAreaMotion& motion) {
  return LocalizeUtil::GetLocalizeText(motion.OnceOnlyMessage, motion.OnceOnlyMessageEn);
}

}  // namespace Zorvan
