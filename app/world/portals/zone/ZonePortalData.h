/*
 * Reads a zone portal's place, turn, size and term from its row on each call. The target is
 * different: the constructor does not set it, so TryBuildWarpParam has to be called before a warp.
 */
#pragma once

#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterZonePortalController.h"
#include "app/world/portals/PortalObjectData.h"

namespace Zorvan {

// A box of any size that leads to a spawn point.
class ZonePortalData : public PortalObjectData {
 public:
  explicit ZonePortalData(const Zorvan::MasterZonePortal* row) : MasterZonePortal(row) {}

  Vector3 Position() const override {
    return MasterZonePortalExtensions::WorldPosition(*MasterZonePortal);
  }
  Quaternion Rotation() const override {
    return MasterZonePortalExtensions::WorldRotation(*MasterZonePortal);
  }
  bool IsVisible() const override { return OpenTermExtension::IsOpen(*MasterZonePortal); }
  // The row holds thousandths, so a RangeX of 2500 gives a box 2.5 wide.
  Vector3 Range() const {
    return Placement::FromThousandths(MasterZonePortal->RangeX, MasterZonePortal->RangeY,
                                      MasterZonePortal->RangeZ);
  }

  void TryBuildWarpParam() {
    SetTarget(WarpParamsBuilder::TryBuildWarpParam(MasterZonePortal->SpawnPointId));
  }

  // Not owned; the row has to outlive this object.
  const Zorvan::MasterZonePortal* const MasterZonePortal;
};

}  // namespace Zorvan
