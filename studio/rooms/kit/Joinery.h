#pragma once

#include "studio/kit/Kit.h"

// The colours and small shapes that furniture is made of.
namespace Zorvan::Studio::Joinery {

inline constexpr Paint Linen = 0xfffaf2, Oak = 0xe2ae76, Walnut = 0x8a5a40, Brass = 0xf0c468,
                       Coral = 0xf4a48c, Mustard = 0xf8d070, Lilac = 0xa498e8, Teal = 0x68b0a8,
                       Rose = 0xffc8d4, Clay = 0xe89878, Navy = 0x343868, Steel = 0xd8dce8;

// Four tapered ones, this far from the middle.
void Legs(Kit& kit, Vector2 apart, float height, Paint paint = Walnut);
// A plump box around `center`.
void Cushion(Kit& kit, Vector3 center, Vector3 size, Paint paint);
// A row that runs towards +x from `foot`, with its spines to the front.
void Books(Kit& kit, Vector3 foot, float length);
// About 1.3 high at size 1.
void PottedLeaves(Kit& kit, Vector3 foot, float size, Paint pot);
void Drawer(Kit& kit, Vector3 foot, Vector2 size, Paint paint);
// Hangs on a wall at z = 0, around the origin.
void Frame(Kit& kit, Vector2 size, Paint frame, const Picture& picture);
// A pool of light on a surface that faces +z.
void Halo(Kit& kit, Vector3 center, float radius, Paint paint);

}  // namespace Zorvan::Studio::Joinery
