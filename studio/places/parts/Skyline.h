#pragma once

#include "studio/kit/Kit.h"

// What lies beyond the walker's reach.
namespace Zorvan::Studio {

// A plain building with storeys of windows on all sides.
void Tower(Kit& kit, Vector3 foot, Vector3 size, Paint wall, float yaw = 0);
// One that is a part of its own, so that the simple picture can put a box in its place.
void FarTower(Kit& kit, Vector3 foot, Vector3 size, Paint wall, float yaw = 0);
// Two rings of far towers and the ground to the horizon. The sky stays open towards these yaws.
void Skyline(Kit& kit, Vector3 center, const std::vector<float>& openings);
// Low roofs in every lot of 13 metres within `reach` that `isFree` for them.
void Neighbourhood(Kit& kit, Vector3 center, float reach,
                   const std::function<bool(Vector3)>& isFree);
// The city's landmark, facing -z. Its part "wheel" turns.
void BigWheel(Kit& kit, Vector3 foot, float radius);
// With a cap of snow.
void Peak(Kit& kit, Vector3 foot, float radius, float height);
void Mountain(Kit& kit, Vector3 foot, float radius, float height, Paint low, Paint high);

}  // namespace Zorvan::Studio
