/*
 * Lists the transport menu entries of one type that are open now, and tells the asset base class
 * which picture belongs to an entry. Both public queries share Opening, so their filter and order
 * stay the same.
 */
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
  // These values are compared with the Type column, with Recommend as 2 and Live as 3, so
  // inserting or reordering names changes which rows match.
  enum Type { City = 1, Recommend, Live };

  using MasterAssetController::MasterAssetController;

  Rows<const MasterTransportMenu*> GetOpeningCityTransportRecords() const { return Opening(City); }
  Rows<const MasterTransportMenu*> GetOpeningRecommendTransportRecords() const {
    return Opening(Recommend);
  }

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }

 private:
  Rows<const MasterTransportMenu*> Opening(Type type) const {
    return Data()
        .Where(&MasterTransportMenu::Type, type)
        .Where(OpenTermExtension::WhenOpen)
        .OrderBy(&MasterTransportMenu::Priority);
  }
};

}  // namespace Zorvan
