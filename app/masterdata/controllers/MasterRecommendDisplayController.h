#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/DisplayTables.h"

namespace Zorvan {

class MasterRecommendDisplayController : public MasterController<MasterRecommendDisplay> {
 public:
  using MasterController::MasterController;

  // Whatever their terms.
  Rows<const MasterRecommendDisplay*> GetRecordsByGroupId(int32_t groupId) const {
    return Data().Where(&MasterRecommendDisplay::GroupId, groupId);
  }

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  Rows<String> GetExpiredAssetKeys() const override;
  Rows<String> GetAllAssetKeys() const override;
};

struct MasterRecommendDisplayExtensions : Placement {
  static const String& LocalizedDefaultAssetId(const MasterRecommendDisplay& display) {
    return Localized(display.DefaultAssetId, display.DefaultAssetIdEn);
  }
};

}  // namespace Zorvan
