#pragma once

#include <vector>

#include "app/world/building/BuildingFloorData.h"
#include "app/world/livers/LiverSession.h"

namespace Zorvan {

// A floor in a building's guide, with those who stream on it.
struct BuildingFloorItemData {
  Zorvan::BuildingFloorData BuildingFloorData;
  std::vector<LiverSession> LiverSessions;
  // The player is on it.
  bool Selected = false;
};

}  // namespace Zorvan
