#pragma once

#include "studio/kit/Kit.h"

// The colours and small shapes of which treasures are made. To the viewer's right is -x.
namespace Zorvan::Studio::Trinkets {

inline constexpr Paint Gold = 0xffcc50, Milk = 0xfffaf0, Ink = 0x38325c, Pink = 0xff7c98,
                       Sky = 0x5cc0f0, Violet = 0x8c7cf0, Leaf = 0x58b870, Sun = 0xffdc70,
                       Orange = 0xff9a5c, Rouge = 0xf04868;

// To the right and up, for a way around from 0 to 1 that starts at the top and runs clockwise.
using Outline = std::function<Vector2(float)>;
Vector2 Round(float way);
Vector2 Heart(float way);
Vector2 Star(float way);
Vector2 Gable(float way);  // a triangle with soft corners

// Bulges towards +z, as if it were filled; its colour runs from its top to its bottom.
void Puff(Kit& kit, Vector3 center, const Outline& outline, Vector3 size, Paint top, Paint bottom);
inline void Puff(Kit& kit, Vector3 center, const Outline& outline, Vector3 size, Paint paint) {
  Puff(kit, center, outline, size, paint.Lighter(.12f), paint);
}

void Face(Kit& kit, Vector3 center, float radius, Paint skin);
void Flower(Kit& kit, Vector3 center, float radius, Paint petals);
void Bow(Kit& kit, Vector3 center, float size, Paint paint);
void Present(Kit& kit, Vector3 foot, float size, Paint paper, Paint ribbon);
// Faces +z.
void Coin(Kit& kit, Vector3 center, float radius);
// Hangs around `center`, with a white sign on its paper.
void Lantern(Kit& kit, Vector3 center, Paint paper, const std::string& name,
             const std::function<void(Brush&)>& sign);

}  // namespace Zorvan::Studio::Trinkets
