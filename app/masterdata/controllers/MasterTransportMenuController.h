#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

struct MasterTransportMenuExtensions {
  static const String& LocalizedAssetId(const MasterTransportMenu& entry) {
    return Localized(entry.AssetId, entry.AssetIdEn);
  }
};

class MasterTransportMenuController
    : public MasterAssetController<MasterTransportMenu,
                                   MasterTransportMenuExtensions::LocalizedAssetId> {
 public:
  using MasterAssetController::MasterAssetController;

  Rows<const MasterTransportMenu*> GetOpeningCityTransportRecords() const { return Opening(1); }
  Rows<const MasterTransportMenu*> GetOpeningRecommendTransportRecords() const {
    return Opening(2);
  }

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }

 private:
  Rows<const MasterTransportMenu*> Opening(int32_t type) const {
    return Data()
        .Where(&MasterTransportMenu::Type, type)
        .Where(OpenTermExtension::WhenOpen)
        .OrderBy(&MasterTransportMenu::Priority);
  }
};

}  // namespace Zorvan
