/*
 * Selects zone portals by group and gives the position and rotation of a portal by forwarding to
 * Placement.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

class MasterZonePortalController : public MasterController<MasterZonePortal> {
 public:
  using MasterController::MasterController;

  // Applies no term filter and no sort, and a group may hold several portals.
  Rows<const MasterZonePortal*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterZonePortal::GroupId, groupId);
  }
};

// Wraps Placement instead of deriving from it, so only these two functions are offered for a zone
// portal.
struct MasterZonePortalExtensions {
  static Vector3 WorldPosition(const MasterZonePortal& portal) {
    return Placement::Position(portal);
  }
  static Quaternion WorldRotation(const MasterZonePortal& portal) {
    return Placement::Rotation(portal);
  }
};

}  // namespace Zorvan
