/*
 * Fills in what the full map is opened with, either for an area with the navigation's present
 * target, if any, or for the place of a given target.
 */
#include "app/world/maps/FullMapViewParam.h"

#include "app/masterdata/tables/AreaTables.h"
#include "app/text/LocalizedTextList.h"
#include "app/world/areas/NavigationTarget.h"
#include "app/world/building/BuildingAreaExtensions.h"
#include "app/world/maps/NavigationManager.h"

namespace Zorvan {

FullMapViewParam FullMapViewParam::OfCity(std::int32_t areaId) {
  return {Mode::FullMap, Texts::FullMapText(), areaId,
          NavigationManager::Current().navigationTarget};
}

// The target must not be null. Its own area comes first, then its building's; with neither, the id
// is 0.
FullMapViewParam FullMapViewParam::OfTarget(std::shared_ptr<NavigationTarget> target) {
  const MasterArea* area = target->area();
  if (!area && target->buildingArea())
    area = BuildingAreaExtensions::GetArea(*target->buildingArea());
  return {Mode::Navigation, Texts::NavigationText(), area ? area->Id : 0, std::move(target)};
}

}  // namespace Zorvan
