/*
 * Ties the recommend display table to its asset keys. The extension picks the localized default
 * asset of a row, and the controller passes that function to its base as a template argument, so
 * both work from the same key.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/DisplayTables.h"

namespace Zorvan {

struct MasterRecommendDisplayExtensions : Placement {
  // Must keep a signature that MasterAssetController can take as its key function.
  static const String& LocalizedDefaultAssetId(const MasterRecommendDisplay& display) {
    return Localized(display.DefaultAssetId, display.DefaultAssetIdEn);
  }
};

class MasterRecommendDisplayController
    : public MasterAssetController<MasterRecommendDisplay,
                                   MasterRecommendDisplayExtensions::LocalizedDefaultAssetId> {
 public:
  using MasterAssetController::MasterAssetController;

  // Whatever their terms.
  Rows<const MasterRecommendDisplay*> GetRecordsByGroupId(int32_t groupId) const {
    return Data().Where(&MasterRecommendDisplay::GroupId, groupId);
  }

  // Includes the keys of closed rows, since GetAllAssetKeys does not look at terms.
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
