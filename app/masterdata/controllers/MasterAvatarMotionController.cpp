/*
 * Finds avatar motions by their start animation, gathers their animation addresses and tells which
 * of them emotes use.
 */
#include "app/masterdata/controllers/MasterAvatarMotionController.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEmoteController.h"

namespace Zorvan {

Rows<const MasterAvatarMotion*> MasterAvatarMotionController::GetMotionByStartAnimAddress(
    std::string startAnimAddress) const {
  // Compares the whole address, and several motions may share one.
  return Data().Where(&MasterAvatarMotion::StartAnimAddress, startAnimAddress);
}

Rows<String> MasterAvatarMotionController::GetAllAssetKeys() const {
  // Flattens three addresses per motion into one sequence, so 10 motions give 30 entries, repeats
  // included.
  return Data().SelectMany([](const MasterAvatarMotion* motion) {
    return MasterAvatarMotionExtensions::GetAssetKeys(*motion);
  });
}

namespace MasterAvatarMotionExtensions {

bool IsEmote(const MasterAvatarMotion& motion) {
  // The link is kept on the emote's side, in motion_id, so the emote records are scanned on every
  // call.
  return std::ranges::count(MasterDataManager::Current().Emote->Emote, motion.Id,
                            &MasterAvatarEmoteRecord::motion_id) > 0;
}

std::vector<String> GetAssetKeys(const MasterAvatarMotion& motion) {
  return {motion.StartAnimAddress, motion.LoopAnimAddress, motion.EndAnimAddress};
}

std::string LocalizedMotionName(const MasterAvatarMotion& motion) {
  return Localized(motion.MotionName, motion.MotionNameEn).Str();
}

}  // namespace MasterAvatarMotionExtensions

}  // namespace Zorvan
