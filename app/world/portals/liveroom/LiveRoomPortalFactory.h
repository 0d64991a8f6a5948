/*
 * Places the live room portals of an area, entrances before exits, with one controller type and
 * one base-class name for both.
 */
#pragma once

#include "app/world/portals/PortalFactory.h"
#include "app/world/portals/liveroom/LiveRoomPortalController.h"

namespace Zorvan {

class LiveRoomPortalFactory : public PortalFactory<LiveRoomPortalController> {
 public:
  LiveRoomPortalFactory() : PortalFactory("portal/live_room_portal") {}

  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;

 private:
  Task<> PlaceEntrancesAsync(std::int32_t areaId, CancelToken token);
};

}  // namespace Zorvan
