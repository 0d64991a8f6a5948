/*
 * Builds the tip boxes of an area, each with a RangeTipPortalController, through the placing that
 * PortalFactory provides.
 */
#pragma once

#include "app/world/portals/PortalFactory.h"
#include "app/world/portals/tips/RangeTipPortalController.h"

namespace Zorvan {

class RangeTipPortalFactory : public PortalFactory<RangeTipPortalController> {
 public:
  RangeTipPortalFactory() : PortalFactory("portal/range_tip") {}

  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;
};

}  // namespace Zorvan
