#pragma once

#include "studio/kit/Kit.h"

// The Minamo Expo floats in the bay. Around a lagoon lies an eight-sided square; each of its sides
// leads somewhere: the avenue from the pier in the south, the stage in the north, halls and
// terraces between them. Whatever stands beside the square is built facing it.
namespace Zorvan::Studio::Expo {

inline constexpr float Apothem = 22, HalfSide = 9.1f, SeaLevel = -1.5f;
inline constexpr float ToStage = 0, ToRailway = 45, ToSkyHall = 90, ToHarbour = 135, ToAvenue = 180,
                       ToWorkshop = 225, ToSeaHall = 270, ToLightGarden = 315;

inline constexpr Paint Shell = 0xfffaf4, Sand = 0xf4e4cc, Aqua = 0x30c4dc, Deep = 0x2454b4,
                       Coral = 0xff7668, Sun = 0xffc840, Leaf = 0x58c48c, Orchid = 0xb078f0;

// From here on the square lies ahead, at z = 0 and above.
inline Kit::Scope Beside(Kit& kit, float side) {
  return kit.At(Toward(side, Apothem), side + 180);
}

// A floor from z = 0 back over the sea.
void Deck(Kit& kit, float halfWidth, float depth, Paint paint, const Picture& pattern,
          float tile = 2);
// The wall below an edge, as seen from the water.
void Embankment(Kit& kit, Vector3 left, Vector3 right);
// Two thin rails with a line of light, through which one sees the water.
void SeaRail(Kit& kit, Vector3 from, Vector3 to);
// Along the three outer edges of a deck.
void SeaRails(Kit& kit, float halfWidth, float depth);
// The mascot: a drop of the bay, 1.6 high, with the sun on its head. It is solid.
void Shizuku(Kit& kit, Vector3 foot, float yaw, float size = 1);
// A tall banner on a pole, in a colour of the Expo.
void BannerPole(Kit& kit, Vector3 foot, float yaw, int colour);
// A slender lamp whose top is a drop of light.
void DropLamp(Kit& kit, Vector3 foot, Paint light);
Picture Emblem();
void Jellyfish(Kit& kit, Vector3 at, float size, Paint paint);
void Fish(Kit& kit, Vector3 at, float yaw, Paint paint);
// Thirteen metres long; it swims towards +z.
void Whale(Kit& kit, Paint back, Paint belly);
// A house and trees, seven metres across.
void FloatingIsland(Kit& kit, Vector3 at, float size, int kind);
// Its first carriage ends in a face, at `foot`, that looks along the yaw.
void Train(Kit& kit, Vector3 foot, float yaw, int carriages = 1);

void Sea(Kit& kit);
void Square(Kit& kit);
void Blossom(Kit& kit);
void Avenue(Kit& kit);
void Workshop(Kit& kit);
void SeaHall(Kit& kit);
void SkyHall(Kit& kit);
void RailwayPavilion(Kit& kit);
void Stage(Kit& kit);
void FoodHarbour(Kit& kit);
void LightGarden(Kit& kit);
void Bay(Kit& kit);
// Above the bay at night.
void BeaconBeams(Kit& kit);

}  // namespace Zorvan::Studio::Expo
