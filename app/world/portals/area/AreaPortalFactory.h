#pragma once

#include "app/world/portals/PortalFactory.h"
#include "app/world/portals/area/AreaPortalController.h"

namespace Zorvan {

class AreaPortalFactory : public PortalFactory<AreaPortalController> {
 public:
  AreaPortalFactory() : PortalFactory("portal/area_portal") {}

  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;

 private:
  // Those that are not over, and stand nowhere below the parent yet.
  Task<> PlaceDoorsAsync(std::int32_t groupId, Ref<SceneObject> parent, CancelToken token);
};

}  // namespace Zorvan
