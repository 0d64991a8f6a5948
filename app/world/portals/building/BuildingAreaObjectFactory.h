#pragma once

#include "app/world/portals/PortalFactory.h"
#include "app/world/portals/building/BuildingFloorPortalController.h"

namespace Zorvan {

// Places the doors of a lobby or a stream room.
class BuildingAreaObjectFactory : public PortalFactory<BuildingFloorPortalController> {
 public:
  BuildingAreaObjectFactory() : PortalFactory("portal/floor_portal") {}

  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;
};

}  // namespace Zorvan
