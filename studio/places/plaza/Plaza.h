#pragma once

#include "studio/kit/Kit.h"

// Minamo Plaza is a square of 44 metres around its fountain. North is +z: there a shopping lane
// leads to the river. The conservatory lies to the west, the ropeway to the east, and along the
// south runs a street with the broadcast tower.
namespace Zorvan::Studio::Plaza {

inline constexpr Vector3 Center{0, 0, 10};

void Square(Kit& kit);
void Fountain(Kit& kit);
void Street(Kit& kit);
void BroadcastTower(Kit& kit);
void ConservatoryCourt(Kit& kit);

}  // namespace Zorvan::Studio::Plaza
