#pragma once

#include "studio/kit/Kit.h"

// What grows and swims at the bottom of the sea.
namespace Zorvan::Studio {

// Boughs that fork, half a metre high at size 1.
void Coral(Kit& kit, Vector3 foot, float size, Paint paint);
// Hollow tubes.
void Sponge(Kit& kit, Vector3 foot, float size, Paint paint);
// A cushion of arms with shining tips.
void Anemone(Kit& kit, Vector3 foot, float size, Paint paint);
void Kelp(Kit& kit, Vector3 foot, float height, Paint paint);
void Boulder(Kit& kit, Vector3 foot, Vector3 size, Paint paint);
// Swims towards +z; a third of a metre long at size 1.
void Fish(Kit& kit, Vector3 at, float yaw, float size, Paint body, Paint stripe);
void Turtle(Kit& kit, Vector3 at, float yaw, float size);
// The bell is 0.66 wide at size 1; it hangs by a thread that is this long.
void JellyfishLamp(Kit& kit, Vector3 at, float size, Paint paint, float thread);

}  // namespace Zorvan::Studio
