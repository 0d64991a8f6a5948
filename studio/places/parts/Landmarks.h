#pragma once

#include "studio/kit/Kit.h"

// Buildings that are seen in more than one place.
namespace Zorvan::Studio {

// White ribs and panes, open towards +z where a porch fits. From outside one can't see through.
void GlassDome(Kit& kit, Vector3 foot, float radius, float wallHeight, bool isSeenFromWithin);
// The ropeway's station, 9 wide and 8 deep behind z = 0. Its cable runs to `far`.
void RopewayStation(Kit& kit, const Picture& sign, Vector3 far);
// Its door faces +z; the drum has a radius of 3.6.
void Observatory(Kit& kit, Vector3 foot, float yaw);
// Stargazer Hill as the city sees it, from the west.
void DistantHill(Kit& kit, Vector3 foot);
void Balloon(Kit& kit, Vector3 basket, Paint colour, Paint stripe);
// A red and white mast with a beacon.
void Mast(Kit& kit, Vector3 foot, float height);

}  // namespace Zorvan::Studio
