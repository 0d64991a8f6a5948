#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/MotionTables.h"

namespace Zorvan {

class MasterAvatarMotionController : public MasterController<MasterAvatarMotion> {
 public:
  using MasterController::MasterController;

  Rows<const MasterAvatarMotion*> GetMotionByStartAnimAddress(std::string startAnimAddress) const;
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  Rows<String> GetAllAssetKeys() const override;
};

namespace MasterAvatarMotionExtensions {

// Some emote plays it.
bool IsEmote(const MasterAvatarMotion& motion);
// Of its start, its loop and its end, empty ones too.
std::vector<String> GetAssetKeys(const MasterAvatarMotion& motion);
std::string LocalizedMotionName(const MasterAvatarMotion& motion);

}  // namespace MasterAvatarMotionExtensions

}  // namespace Zorvan
