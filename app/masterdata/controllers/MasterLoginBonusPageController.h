#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

struct MasterLoginBonusPageExtensions {
  static std::vector<String> GetAssetKeys(const MasterLoginBonusPage& page) {
    return {page.AssetId, page.AssetIdEn, page.BackgroundAssetId};
  }
};

class MasterLoginBonusPageController
    : public MasterAssetController<MasterLoginBonusPage,
                                   MasterLoginBonusPageExtensions::GetAssetKeys> {
 public:
  using MasterAssetController::MasterAssetController;

  Rows<const MasterLoginBonusPage*> GetRecordsGroupId(int32_t id) const {
    return Data().Where(&MasterLoginBonusPage::GroupId, id);
  }
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
