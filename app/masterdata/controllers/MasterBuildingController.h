/*
 * Selects buildings by entrance area or by whether they are open now, and derives a building's
 * name, setting, places and times from its row. The controller picks rows, and the static helpers
 * then work on a single row without keeping state; the open check itself relies on the agenda
 * helper.
 */
#pragma once

#include <string>

#include "app/masterdata/Agenda.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/BuildingTables.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

// Declared only, to keep its header out; whoever calls ExitSpawnPoint must include it.
struct TransformPoint;

class MasterBuildingController : public MasterController<MasterBuilding> {
 public:
  using MasterController::MasterController;

  Rows<const MasterBuilding*> GetRecordsByEntranceAreaId(int32_t areaId) const {
    return Data().Where(&MasterBuilding::EntranceAreaId, areaId);
  }
  Rows<const MasterBuilding*> GetRecordsWhereIsOpen() const;
  // Makes the choice steady whatever the table's order: with 7, 3 and 5 open it returns 3. Null
  // when none is open.
  const MasterBuilding* GetMinimumIdOpenRecord() const {
    return GetRecordsWhereIsOpen().OrderBy(&MasterBuilding::Id).FirstOrNone();
  }
};

struct MasterBuildingExtensions {
  static const String& LocalizedName(const MasterBuilding& building) {
    return Localized(building.Name, building.NameEn);
  }
  // The return type is qualified because the method takes the same name.
  static Zorvan::Agenda Agenda(const MasterBuilding& building);
  // A limited one during its term, else the default one.
  static const MasterBuildingSetting* GetBuildingSetting(const MasterBuilding& building);
  // Null where EntranceAreaId leads to no row.
  static const MasterArea* GetEntranceArea(const MasterBuilding& building);
  static const MasterWorld* GetWorld(const MasterBuilding& building);
  static bool HasOnStreamSession(const MasterBuilding& building);

  static Vector3 PortalWorldPosition(const MasterBuilding& building);
  static Quaternion PortalWorldRotation(const MasterBuilding& building);
  // Where those appear who leave it.
  static Vector3 ExitSpawnPointWorldPosition(const MasterBuilding& building);
  static Quaternion ExitSpawnPointWorldRotation(const MasterBuilding& building);
  static TransformPoint ExitSpawnPoint(const MasterBuilding& building);

  // Takes a pointer, unlike the other helpers, because null is allowed here.
  static std::string ToShortText(const MasterBuilding* building);
};

}  // namespace Zorvan
