/*
 * Tells whether the room's building allows the landscape view; without a building record the
 * answer is no.
 */
#include "app/world/building/BuildingAreaSceneParam.h"

#include "app/masterdata/tables/BuildingTables.h"
#include "app/world/building/BuildingRoomWithFloorData.h"

namespace Zorvan {

bool BuildingAreaSceneParam::LandscapeViewAllowed() const {
  const MasterBuilding* building = BuildingRoomWithFloorData->building();
  return building && building->LandscapeViewAllowed;
}

}  // namespace Zorvan
