#pragma once

#include "studio/kit/Kit.h"
#include "studio/places/pictures/Shop.h"

namespace Zorvan::Studio {

inline constexpr float HouseDepth = 7;

enum class HouseStyle { Old, Cottage, Flats, Offices, Townhouse };

struct House {
  Studio::Shop Shop;
  HouseStyle Style;
  int Floors;  // above the shop
  Paint Wall = 0xfaf0dc;
  // On a corner: the shop in its left or right side, as seen from the front.
  const Studio::Shop* Left = nullptr;
  const Studio::Shop* Right = nullptr;
};

// Houses of equal width along a street, from left to right as the walker sees them. Each has dice
// of its own, from the row's name and its shop.
void HouseRow(Kit& kit, std::string_view name, Vector3 left, Vector3 right,
              const std::vector<House>& houses);

}  // namespace Zorvan::Studio
