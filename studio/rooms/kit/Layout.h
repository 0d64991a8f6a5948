#pragma once

#include <string>
#include <vector>

#include "engine/math/Vector3.h"

namespace Zorvan::Studio {

// A piece of furniture in a room that a user is given.
struct Placed {
  int Item;
  std::string Piece;
  Vector3 Position;
  float Yaw = 0;
};
using Layout = std::vector<Placed>;

// A new user's room, and a performer's.
const Layout& FirstHome();
const Layout& FirstStage();

// The member "InteriorItems" of a default layout's file.
std::string InteriorItemsOf(const Layout& layout);

}  // namespace Zorvan::Studio
