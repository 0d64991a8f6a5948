#pragma once

#include "engine/math/Vector3.h"

namespace Zorvan {

struct MasterArea;
struct MasterAreaPortal;
struct MasterLiveRoom;

// How people get into an area.
struct AreaEntrance {
  // The performers' room that the area is, while it is open.
  static const MasterLiveRoom* GetLiveRoom(const MasterArea& area);
  // The portal in the city that begins the way here; none when no chain of portals leads here.
  static const MasterAreaPortal* GetPortalInCity(const MasterArea& area);
  // Zero for an area without an entrance.
  static Vector3 GetWorldPosition(const MasterArea& area);
};

}  // namespace Zorvan
