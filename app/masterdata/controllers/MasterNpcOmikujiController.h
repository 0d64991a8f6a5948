#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcOmikujiController : public MasterController<MasterNpcOmikuji> {
 public:
  using MasterController::MasterController;

  // The first lottery with these results.
  const MasterNpcOmikuji* GetRecordByGroupId(int32_t groupId) const {
    return Data().Where(&MasterNpcOmikuji::NpcOmikujiRateGroupId, groupId).FirstOrNone();
  }
};

struct MasterNpcOmikujiExtensions {
  static const String& LocalizedAnimationAssetId(const MasterNpcOmikuji& lottery) {
    return Localized(lottery.AnimationAssetId, lottery.AnimationAssetIdEn);
  }
};

}  // namespace Zorvan
