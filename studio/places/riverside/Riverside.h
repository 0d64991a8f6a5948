#pragma once

#include "studio/kit/Kit.h"

// Riverside Street lies north of the plaza, on the same map: two promenades along a canal, from a
// gate at z = 70 to Lantern Hall at z = 142.
namespace Zorvan::Studio::Riverside {

inline constexpr float South = 70, North = 142, HalfWidth = 12;

void Canal(Kit& kit);
// These have their front on z = 0.
void SongHouse(Kit& kit);
void LanternHall(Kit& kit);
void GalleryFront(Kit& kit);

}  // namespace Zorvan::Studio::Riverside
