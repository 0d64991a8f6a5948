/*
 * Declares the factory that places a BuildingPortalController for each building entrance of an
 * area that still has a course.
 */
#pragma once

#include "app/world/portals/PortalFactory.h"
#include "app/world/portals/building/BuildingPortalController.h"

namespace Zorvan {

class BuildingPortalFactory : public PortalFactory<BuildingPortalController> {
 public:
  BuildingPortalFactory() : PortalFactory("portal/building_portal") {}

  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;
};

}  // namespace Zorvan
