#pragma once

#include "engine/graphics/Vector2.h"

namespace Zorvan {

// A component of a thing in the world that takes the taps on it and its parts, such as a performer's
// sign. Players, NPCs and things on the default layer are looked for within ten metres.
struct IWorldTapTarget {
  virtual void OnWorldTap(Vector2 screenPoint) = 0;
};

}  // namespace Zorvan
