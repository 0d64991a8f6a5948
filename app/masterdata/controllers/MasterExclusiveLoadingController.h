/*
 * Holds the special loading screens of area portals and worlds and the assets they need. Both
 * kinds share one table: Type tells them apart, and Param1 holds the portal or world id.
 */
#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

struct MasterExclusiveLoadingExtensions {
  // Gives both the portrait and the landscape background, so the keys cover either orientation.
  static std::vector<String> GetAssetKeys(const MasterExclusiveLoading& row) {
    return {row.PortraitBackgroundAssetId, row.LandscapeBackgroundAssetId, row.LoadingAssetId,
            row.PerformanceAssetId};
  }
};

class MasterExclusiveLoadingController
    : public MasterAssetController<MasterExclusiveLoading,
                                   MasterExclusiveLoadingExtensions::GetAssetKeys> {
 public:
  using MasterAssetController::MasterAssetController;

  // All keys are asked for at initialization, so a screen's assets don't wait for the move it
  // covers.
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }

  // Whatever its term.
  const MasterExclusiveLoading* GetRecordByAreaPortalId(int32_t portalId) const {
    // The type must be checked along with Param1, or a world with the same id could match.
    return Data()
        .Where(&MasterExclusiveLoading::Type, EnumExclusiveLoadingType::AREA_PORTAL)
        .Where(&MasterExclusiveLoading::Param1, portalId)
        .FirstOrNone();
  }
  // The loading screen that a world has at present, or none.
  const MasterExclusiveLoading* GetOpeningRecordByWorldId(int32_t worldId) const;
};

}  // namespace Zorvan
