/*
 * Places one floor door after another for an area that carries building room data, and places
 * nothing for other areas.
 */
#include "app/world/portals/building/BuildingAreaObjectFactory.h"

namespace Zorvan {

Task<> BuildingAreaObjectFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  const auto* room = handler->DataAs<BuildingRoomWithFloorData>();
  if (!room) co_return;
  for (const BuildingDoor& door : room->GetBuildingFloorPortals())
    co_await PlaceAsync(std::make_shared<BuildingFloorPortalData>(door), token);
}

}  // namespace Zorvan
