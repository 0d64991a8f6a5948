#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

struct MasterAbdlTipExtensions {
  static const String& LocalizedImageAddress(const MasterAbdlTip& tip) {
    return Localized(tip.ImageAddress, tip.ImageAddressEn);
  }
};

class MasterAbdlTipController
    : public MasterAssetController<MasterAbdlTip, MasterAbdlTipExtensions::LocalizedImageAddress> {
 public:
  using MasterAssetController::MasterAssetController;

  // The tips to page through during a download, in the order of the table.
  Rows<const MasterAbdlTip*> GetOpeningRecordsBySceneType(EnumAbdlTipsSceneType sceneType) const;
};

}  // namespace Zorvan
