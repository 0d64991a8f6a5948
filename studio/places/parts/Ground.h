#pragma once

#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

// A solid floor between two corners, given as (x, z).
void Floor(Kit& kit, Vector2 low, Vector2 high, float y, Paint paint, const Picture& pattern,
           float tile = 2);
// Whoever walks sinks into whatever lies on a floor, so that is as thin as a sheet of paper.

// Rings of stones that lie on a floor, one for each paint, from `radius` outwards.
void StoneRings(Kit& kit, Vector3 center, float radius, const std::vector<Paint>& rings);
// Steps that rise from `foot` towards -z, with a ramp for the walker.
void Stairs(Kit& kit, Vector3 foot, float width, int steps, Paint paint,
            Vector2 step = {.34f, .16f});
// Unseen, from post to post, and too high to get over.
void Fence(Kit& kit, const std::vector<Vector3>& posts);
// Cut out, and flat on the ground.
void Decal(Kit& kit, Vector3 center, Vector2 size, Paint paint, const Picture& picture);

}  // namespace Zorvan::Studio
