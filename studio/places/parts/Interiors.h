#pragma once

#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

struct HallLook {
  Paint Wall;
  Paint Dado;
  Paint Ceiling;
  Paint Cove;  // the line of light below the ceiling
};

// Solid walls and a ceiling around the origin, seen from within.
void Hall(Kit& kit, Vector3 size, const HallLook& look);
// In a wall at z = 0. It needs no sign where a gate before it bears the name.
void Doorway(Kit& kit, Paint frame);
void Doorway(Kit& kit, Paint frame, const Picture& sign);
void PendantLamp(Kit& kit, Vector3 ceiling, float drop, Paint shade);
void Rug(Kit& kit, Vector3 center, float radius, Paint inner, Paint outer);
void FramedPicture(Kit& kit, Vector3 foot, Vector2 size, Paint frame, const Picture& picture);

}  // namespace Zorvan::Studio
