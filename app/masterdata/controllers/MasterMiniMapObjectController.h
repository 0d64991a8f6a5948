#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/MapTables.h"

namespace Zorvan {

struct MasterMiniMapObjectExtensions {
  using Spot = const MasterMiniMapObject&;

  static Vector3 GetPosition(Spot spot) { return Placement::Position(spot); }
  // Without a beginning it never is.
  static bool IsOpen(Spot spot) {
    const DateTime now = ServerDateTime::Now();
    return spot.OpenAt && *spot.OpenAt <= now && now < spot.ClosesAt;
  }
  static bool IsClosed(Spot spot) { return spot.ClosesAt < ServerDateTime::Now(); }
  static const String& LocalizedName(Spot spot) { return Localized(spot.Name, spot.NameEn); }
  static const String& LocalizedDescription(Spot spot) {
    return Localized(spot.Description, spot.DescriptionEn);
  }
  static const String& GetAssetKeys(Spot spot) { return spot.IconAddress; }
};

class MasterMiniMapObjectController
    : public MasterAssetController<MasterMiniMapObject, MasterMiniMapObjectExtensions::GetAssetKeys,
                                   MasterMiniMapObjectExtensions::IsClosed> {
 public:
  using MasterAssetController::MasterAssetController;

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
