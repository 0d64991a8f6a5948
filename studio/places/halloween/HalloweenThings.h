#pragma once

#include "studio/kit/Kit.h"

// What a street is decorated with on such a night.
namespace Zorvan::Studio::Halloween {

inline constexpr Paint Orange = 0xff8a30, Candle = 0xffb058, Moss = 0x6c9c5c;

// A lantern that looks towards `yaw`.
void Pumpkin(Kit& kit, Vector3 foot, float radius, float yaw, int face);
// One without a face.
void PlainPumpkin(Kit& kit, Vector3 foot, float radius, Paint paint = Orange);
// Some, of different sizes, of which the largest looks towards `yaw`.
void PumpkinPile(Kit& kit, Vector3 foot, float yaw);
void Ghost(Kit& kit, Vector3 top, float size, float yaw);
// Ghosts and paper lanterns over the street.
void GhostLine(Kit& kit, Vector3 from, Vector3 to, float sag, int count);
// In its red leaves, full of small lights.
void Maple(Kit& kit, Vector3 foot, float size);
void GnarledTree(Kit& kit, Vector3 foot, float size, float yaw);
void Scarecrow(Kit& kit, Vector3 foot, float yaw);
void Headstone(Kit& kit, Vector3 foot, float yaw, int words);
void CandleGroup(Kit& kit, Vector3 foot);
void Cauldron(Kit& kit, Vector3 foot);
// Crooked iron with a lantern on its hook.
void CrookedLamp(Kit& kit, Vector3 foot, float yaw);
void WitchHat(Kit& kit, Vector3 foot, float radius, float height, Vector2 bend, Paint cloth,
              Paint band);

}  // namespace Zorvan::Studio::Halloween
