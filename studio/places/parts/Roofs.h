#pragma once

#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

// One tiled slope, from its upper edge `back` down towards +z.
void Eave(Kit& kit, Vector3 back, float width, float depth, float drop, Paint tiles);
// Two slopes over walls of (width, depth) that end at `foot`; the ridge runs along x.
void GabledRoof(Kit& kit, Vector3 foot, Vector2 size, float height, Paint tiles, Paint wall);
// Four hollow slopes with corners that turn up, from the eaves' (width, depth) to those of the top.
void TempleRoof(Kit& kit, Vector3 foot, Vector2 eaves, Vector2 top, float height, Paint tiles);
// Two red posts with a name under a tiled roof; it is read from both sides.
void StreetGate(Kit& kit, Vector3 foot, float span, const Picture& front, const Picture& back);

}  // namespace Zorvan::Studio
