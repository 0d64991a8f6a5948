/*
 * Finds the world a target lies in and gives its subclasses short access to the shared master and
 * player data. The area is asked first, the building room only when that yields no world.
 */
#include "app/world/areas/NavigationTarget.h"

#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/world/building/BuildingAreaExtensions.h"

namespace Zorvan {

const MasterWorld* NavigationTarget::world() const {
  if (const MasterWorld* own = area() ? MasterAreaExtensions::GetWorld(*area()) : nullptr)
    return own;
  // Reached also when there is an area without a world; null if the room is missing too.
  const Box<BuildingArea> room = buildingArea();
  return room ? BuildingAreaExtensions::GetWorld(*room) : nullptr;
}

MasterDataManager& NavigationTarget::master() {
  return MasterDataManager::Current();
}

PlayerDataManager& NavigationTarget::player() {
  return PlayerDataManager::Current();
}

}  // namespace Zorvan
