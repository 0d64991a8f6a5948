#pragma once

#include "studio/kit/Kit.h"

// Pumpkin Lane: crooked houses lead north from a gate to a square with the Great Pumpkin. Lanes
// on both sides go round the houses into the square's corners. West of the square lies a pumpkin
// patch, east of it the garden of those who sleep.
namespace Zorvan::Studio::Halloween {

inline constexpr Vector3 Center{0, 0, 11};
inline constexpr float Gate = -34, South = -2, North = 24, StreetHalf = 4.5f, SquareHalf = 15.2f,
                       GardenEnd = 29, WestLane = -20.4f, EastLane = -12.5f;

void Houses(Kit& kit);
void Street(Kit& kit);
void Square(Kit& kit);
void PumpkinPatch(Kit& kit);
void SleepersGarden(Kit& kit);
void Beyond(Kit& kit);

// What is played there: rubbish, zombies and their ways.
std::string Life();

}  // namespace Zorvan::Studio::Halloween
