#pragma once

#include "app/world/portals/PortalFactory.h"
#include "app/world/portals/area/AreaPortalController.h"

namespace Zorvan {

class AreaPortalFactory : public PortalFactory<AreaPortalController> {
 public:
  AreaPortalFactory() : PortalFactory("portal/area_portal") {}

  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;
};

}  // namespace Zorvan
