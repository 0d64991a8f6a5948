/*
 * Finds the motions of a group and lists the keys of their icons, for one area or for the whole
 * table. Both lists go through IconOf, so the keys are those that LocalizedAssetId names for the
 * language.
 */
#include "app/masterdata/controllers/MasterAreaMotionController.h"

#include "app/masterdata/Localized.h"

namespace Zorvan {

namespace {

// Select hands over rows as pointers and the key lists hold String, so this adapts the public
// method to both.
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
  // The area names its motions by group, so just the icons of that group are listed.
  return GetRecordsByGroup(area.AreaMotionGroupId).Select(IconOf);
}

Rows<String> MasterAreaMotionController::GetAllAssetKeys() const {
  return Data().Select(IconOf);
}

std::string MasterAreaMotionController::LocalizedAssetId(const MasterAreaMotion& motion) {
  return Localized(motion.AssetId, motion.AssetIdEn).Str();
}

std::string MasterAreaMotionController::LocalizedOnceOnlyMessage(const MasterAreaMotion& motion) {
  return Localized(motion.OnceOnlyMessage, motion.OnceOnlyMessageEn).Str();
}

}  // namespace Zorvan
