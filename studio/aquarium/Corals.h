#pragma once

#include "studio/kit/Kit.h"

// What grows and lies on the ground of the sea. Sizes are about their heights.
namespace Zorvan::Studio {

Picture RippledSand();  // repeats without a seam

void Boulder(Kit& kit, Vector3 root, float size);
// Branches that fork twice.
void Staghorn(Kit& kit, Vector3 root, float size, Paint paint);
void SeaFan(Kit& kit, Vector3 root, float size, Paint paint);
void Anemone(Kit& kit, Vector3 root, float size);
void Kelp(Kit& kit, Vector3 root, float height);
void Sponges(Kit& kit, Vector3 root, Paint paint);
void Starfish(Kit& kit, Vector3 at, Paint paint);
// It stands open, with a pearl.
void Clam(Kit& kit, Vector3 root, float yaw);

}  // namespace Zorvan::Studio
