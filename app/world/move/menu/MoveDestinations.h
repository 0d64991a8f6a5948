#pragma once

#include <vector>

#include "app/world/move/menu/MoveScrollData.h"

namespace Zorvan {

// What the lists of the move menu hold right now.
namespace MoveDestinations {

// Their names are a part of their pictures.
std::vector<CityMoveScrollData> Cities();
// Shows and meet-and-greets that the player may join, then recommended places.
std::vector<RecommendMoveScrollData> PickUps();
// Nothing fills this list.
inline std::vector<LiveMoveScrollData> Lives() {
  return {};
}

}  // namespace MoveDestinations

}  // namespace Zorvan
