#pragma once

#include "studio/kit/Kit.h"
#include "studio/places/pictures/Shop.h"

namespace Zorvan::Studio {

inline constexpr float ShopHeight = 3.9f;
// How far the window lies behind the wall.
inline constexpr float ShopRecess = .5f;

// The ground floor of a house whose wall is at z = 0, with what the shop puts on the pavement.
void ShopFront(Kit& kit, const Shop& shop, float width, Paint trim, bool isOld);
// Stands out from the wall at z = 0 and is read along the street.
void TallSign(Kit& kit, Vector3 foot, float width, const Shop& shop);

}  // namespace Zorvan::Studio
