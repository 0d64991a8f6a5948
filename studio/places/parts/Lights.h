#pragma once

#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

// Hangs from `top`, and is half a metre high at size 1. It glows, but lights nothing.
void PaperLantern(Kit& kit, Vector3 top, Paint colour, float size = 1);

enum class Hanging { Nothing, Lanterns, Bulbs, Flags, Stars };
// A sagging line, with things at even steps. Those that shine light the ground below.
void Garland(Kit& kit, Vector3 from, Vector3 to, float sag, Hanging what, int count = 0);

// Its wires may be tied at a height of 4.3.
void StreetLamp(Kit& kit, Vector3 foot, float yaw = 0);
void Bollard(Kit& kit, Vector3 foot);
// A wooden post with a paper box under a little roof.
void LanternPost(Kit& kit, Vector3 foot);
// A crook from which a star hangs, towards +z.
void StarLamp(Kit& kit, Vector3 foot, float yaw, Paint colour);
// Upright, with its hollow towards -x.
void Crescent(Kit& kit, Vector3 center, float radius, Paint paint);
// What is seen of the light from a spotlight above, `length` long. It has no edges, for whoever is
// on a stage looks through it from close by.
void LightBeam(Kit& kit, float length, Paint colour);
// Five points, and thick in the middle.
void PlumpStar(Kit& kit, Vector3 center, float radius, Paint paint);

}  // namespace Zorvan::Studio
