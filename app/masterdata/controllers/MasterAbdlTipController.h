#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

class MasterAbdlTipController : public MasterController<MasterAbdlTip> {
 public:
  using MasterController::MasterController;

  // The tips to page through during a download, in the order of the table.
  Rows<const MasterAbdlTip*> GetOpeningRecordsBySceneType(EnumAbdlTipsSceneType sceneType) const;

  Rows<String> GetExpiredAssetKeys() const override;
  Rows<String> GetAllAssetKeys() const override;
};

struct MasterAbdlTipExtensions {
  static const String& LocalizedImageAddress(const MasterAbdlTip& tip) {
    return Localized(tip.ImageAddress, tip.ImageAddressEn);
  }
};

}  // namespace Zorvan
