/*
 * Builds the zone portals of an area, each with a ZonePortalController, through the placing that
 * PortalFactory provides.
 */
#pragma once

#include "app/world/portals/PortalFactory.h"
#include "app/world/portals/zone/ZonePortalController.h"

namespace Zorvan {

class ZonePortalFactory : public PortalFactory<ZonePortalController> {
 public:
  ZonePortalFactory() : PortalFactory("portal/zone_portal") {}

  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;
};

}  // namespace Zorvan
