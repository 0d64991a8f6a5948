/*
 * Reads a building's street door from its record and picks, once at construction, the course that
 * decides whether the door is visible.
 */
#include "app/world/portals/building/BuildingPortalData.h"

#include "app/core/Constants.h"
#include "app/masterdata/controllers/MasterBuildingController.h"

namespace Zorvan {

BuildingPortalData::BuildingPortalData(const Zorvan::MasterBuilding* building)
    : MasterBuilding(building) {
  const Agenda agenda = MasterBuildingExtensions::Agenda(*building);
  // Without a course CurrentCourse stays empty, which IsFinished reports. The copy outlives the
  // local agenda.
  if (const Course* course = agenda.TryGetHoldingSoonCourse()) CurrentCourse = *course;
}

Vector3 BuildingPortalData::Position() const {
  return MasterBuildingExtensions::PortalWorldPosition(*MasterBuilding);
}

Quaternion BuildingPortalData::Rotation() const {
  return MasterBuildingExtensions::PortalWorldRotation(*MasterBuilding);
}

bool BuildingPortalData::IsPortalRenderActive() const {
  // The text "null" as asset id switches off the looks alone; IsVisible does not ask for it.
  return MasterBuilding->EntrancePortalAssetId != HIDE_TEXT;
}

float BuildingPortalData::EntrancePortalRadius() const {
  return static_cast<float>(MasterBuilding->EntrancePortalRadius) / Constants::MasterDataUnit;
}

}  // namespace Zorvan
