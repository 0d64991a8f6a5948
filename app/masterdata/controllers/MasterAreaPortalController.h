/*
 * Finds portals by the area they stand in or by the spawn points they lead to, and works out
 * place, destination and texts for a single portal. The controller filters the table, while the
 * extensions start from one row and look up the records it points to.
 */
#pragma once

#include <set>
#include <string>

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

// Declaring it is enough here, as it is only named as a return type; the source file includes the
// whole of it.
struct TransformPoint;

class MasterAreaPortalController : public MasterController<MasterAreaPortal> {
 public:
  using MasterController::MasterController;

  // Those that stand in the area with this AreaWarpGateGroupId.
  Rows<const MasterAreaPortal*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterAreaPortal::GroupId, groupId);
  }
  // Looks from the other end than GetRecordsByGroup: these portals lead to the point and may stand
  // in different areas.
  Rows<const MasterAreaPortal*> GetRecordsBySpawnPointId(int32_t spawnPointId) const {
    return Data().Where(&MasterAreaPortal::SpawnPointId, spawnPointId);
  }
  // Taken by value, so that a caller can move its set in.
  Rows<const MasterAreaPortal*> GetRecordsBySpawnPointIds(std::set<int32_t> spawnPointIds) const;
};

struct MasterAreaPortalExtensions {
  static Vector3 WorldPosition(const MasterAreaPortal& portal) {
    return Placement::Position(portal);
  }
  static Quaternion WorldRotation(const MasterAreaPortal& portal) {
    return Placement::Rotation(portal);
  }
  // The type needs its namespace here, because inside this struct the method of the same name
  // hides it.
  static Zorvan::TransformPoint TransformPoint(const MasterAreaPortal& portal);
  // Where it stands.
  static const MasterArea* GetArea(const MasterAreaPortal& portal);
  // Where it leads, and whether that is open.
  static const MasterSpawnPoint* GetSpawnPoint(const MasterAreaPortal& portal);
  static bool IsOpenArea(const MasterAreaPortal& portal);

  static const String& LocalizedName(const MasterAreaPortal& portal) {
    return Localized(portal.Name, portal.NameEn);
  }
  // This name is kept in the portal's own row and is not looked up from the area to which it
  // leads.
  static const String& LocalizedDestinationAreaName(const MasterAreaPortal& portal) {
    return Localized(portal.DestinationAreaName, portal.DestinationAreaNameEn);
  }
  // Takes a pointer, unlike the others, because null is allowed here.
  static std::string ToShortText(const MasterAreaPortal* portal);
};

}  // namespace Zorvan
