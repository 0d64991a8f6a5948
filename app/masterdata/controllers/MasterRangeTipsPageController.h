#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

class MasterRangeTipsPageController : public MasterController<MasterRangeTipsPage> {
 public:
  using MasterController::MasterController;

  Rows<const MasterRangeTipsPage*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterRangeTipsPage::GroupId, groupId);
  }
};

struct MasterRangeTipsPageExtensions {
  static const String& LocalizedAssetId(const MasterRangeTipsPage& page) {
    return Localized(page.AssetId, page.AssetIdEn);
  }
  static const String& LocalizedTitleText(const MasterRangeTipsPage& page) {
    return Localized(page.TitleText, page.TitleTextEn);
  }
  static const String& LocalizedText(const MasterRangeTipsPage& page) {
    return Localized(page.Text, page.TextEn);
  }
};

}  // namespace Zorvan
