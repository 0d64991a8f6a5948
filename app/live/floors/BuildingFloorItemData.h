#pragma once

#include <vector>

#include "app/live/LiverSession.h"
#include "app/world/building/BuildingFloorData.h"

namespace Zorvan {

// A floor in a building's guide, with those who stream on it.
struct BuildingFloorItemData {
  Zorvan::BuildingFloorData BuildingFloorData;
  std::vector<LiverSession> LiverSessions;
  // The player is on it.
  bool Selected = false;
};

}  // namespace Zorvan
