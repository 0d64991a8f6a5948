#pragma once

#include "studio/frame/Work.h"
#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

inline constexpr float RoomHeight = 2.9f;
// The middle of the balcony window's sill. It is the same in every home, for the curtains and the
// cat.
inline constexpr Vector3 WindowFoot{.1, 0, -3};
inline constexpr Vector2 WindowSize{2.2, 2.25};

// An empty room: its floor spans from `Min` to `Max` in (x, z), and its door is in the +z wall.
struct Shell {
  std::string Name;
  Vector2 Min, Max;
  float DoorX = 0;
  // In the -z wall, which must then stand at WindowFoot.
  bool HasBalcony = true;
  // What else is built onto the -z wall, in the room's own space.
  std::function<void(Kit&)> Fittings = {};
  // More lines for the floor's thing.
  std::string Life = {};
};

// Writes the things "room/<Name>_floor" and "room/<Name>_wall" with their models, and
// "room/<Name>_lights". A room without a balcony serves as an area, and gets "room/<Name>.navmesh".
void MakeShell(Work& work, const Shell& shell);

}  // namespace Zorvan::Studio
