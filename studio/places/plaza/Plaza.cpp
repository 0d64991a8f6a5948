/*
 * Puts together an open-air square with a shopping lane to the north, a ropeway court to the east
 * and a distant town, and hands it over as one place with a day, a dusk and a night. Build calls
 * the parts one after another, some of them declared in Plaza.h, and each adds its shapes to the
 * same Kit. Positions here are those of the whole place, with the fountain at Center, unless
 * kit.At has moved the origin. The Commission at the end passes Build to MakePlace, along with the
 * texts for air, effects, life and sounds.
 */
#include "studio/places/plaza/Plaza.h"

#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Houses.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Roofs.h"
#include "studio/places/parts/Skyline.h"
#include "studio/places/parts/Steam.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio::Plaza {
namespace {

using namespace Palette;
using namespace Shops;
using enum HouseStyle;

constexpr Paint Peach = 0xf8c8b4, Butter = 0xfae6b4, Mint = 0xb0dcd4, Sky = 0xb8ccf0,
                Chalk = 0xf6eee4, Brick = 0xd88c70, Lilac = 0xd4c4f0, Rose = 0xf8c4d0;

// Walking from a row's first point to its second, one has the square on the right; keep that order
// when moving a row. The gaps are the ways out: x from -4 to 4 in the north is the lane, and z
// from 1 to 19 on both sides leads to the courts, 9 metres either way from Center.
void HousesAroundTheSquare(Kit& kit) {
  HouseRow(kit, "north-west", {-23, 0, 32}, {-4, 0, 32},
           {{Records, Offices, 3, Lilac},
            {Grocer, Flats, 2, Chalk},
            {Coffee, Cottage, 1, Butter, nullptr, &Bakery}});
  HouseRow(kit, "north-east", {4, 0, 32}, {23, 0, 32},
           {{Ramen, Old, 1, Chalk, &Sweets}, {Florist, Cottage, 2, Rose}, {Books, Flats, 3, Sky}});
  HouseRow(kit, "west", {-22, 0, 19}, {-22, 0, 32},
           {{Florist, Townhouse, 2, Mint, &Hats}, {Toys, Cottage, 1, Peach}});
  HouseRow(kit, "south-west", {-22, 0, -12}, {-22, 0, 1},
           {{Clothes, Flats, 3, Butter, &Books}, {Bakery, Townhouse, 2, Brick, nullptr, &Coffee}});
  HouseRow(kit, "east", {22, 0, 32}, {22, 0, 19},
           {{Diner, Old, 1}, {Hats, Townhouse, 2, Lilac, nullptr, &Toys}});
  // The kitchen of the noodle shop.
  kit.Lathe({7.6f, 5, 35}, {{.2f, 0}, {.2f, 4.1f}, {.3f, 4.1f}, {.3f, 4.4f}, {0, 4.5f}}, Iron, 8);
  // A tenth of a metre above the pipe's cap, which ends at 5 + 4.5 = 9.5.
  kit.Mark("steam", {7.6f, 9.6f, 35});
  HouseRow(kit, "south-east", {22, 0, 1}, {22, 0, -12},
           {{Sweets, Cottage, 2, Mint, &Bakery}, {Arcade, Offices, 3, Rose, nullptr, &Records}});
}

void ShoppingLane(Kit& kit) {
  // Three strips share their edges at x = -1.5 and 1.5 and together fill the 8 metres that the
  // northern rows leave open.
  Floor(kit, {-4, 32}, {-1.5, 61}, 0, 0xe4cfc0, Patterns::Paving());
  Floor(kit, {-1.5, 32}, {1.5, 61}, 0, 0xd8b0a4, Patterns::Flagstones(), 1.6f);
  Floor(kit, {1.5, 32}, {4, 61}, 0, 0xe4cfc0, Patterns::Paving());
  HouseRow(kit, "lane west", {-4, 0, 39}, {-4, 0, 58},
           {{Diner, Old, 1}, {Clothes, Cottage, 2, Sky}, {Sweets, Old, 1}});
  HouseRow(kit, "lane east", {4, 0, 58}, {4, 0, 39},
           {{Ramen, Old, 1}, {Toys, Townhouse, 1, Peach}, {Grocer, Cottage, 1, Mint}});
  // Five strings, at z = 35, 39.5, 44, 48.5 and 53. Each ends 1.5 metres further on than it began,
  // so they cross the lane aslant.
  for (float z = 35; z < 56; z += 4.5f) {
    Garland(kit, {-4, 5.6, z}, {4, 5.6, z + 1.5f}, .7f, Hanging::Lanterns, 9);
  }
  const Picture lane = Signs::Board("みなも商店街", "MINAMO SHOPPING LANE", Cream, 0xc8323c);
  const Picture river = Signs::Board("水辺の通り", "RIVERSIDE STREET", 0x2c6c9c, Cream);
  StreetGate(kit, {0, 0, 30.2}, 6.6f, lane, lane);
  StreetGate(kit, {0, 0, 59}, 6.6f, river, river);
  // Runs along both sides and across at z = 60, one metre behind the second gate. The ground past
  // it is there to be looked at.
  Fence(kit, {{-4, 0, 57}, {-4, 0, 60}, {4, 0, 60}, {4, 0, 57}});

  // A glimpse of the riverside closes the view.
  Floor(kit, {-14, 61}, {14, 68}, 0, 0xc8c4d0, Patterns::Flagstones());
  // Two houses, so that the gate's name hides no shop's.
  HouseRow(kit, "lane end", {-10, 0, 68}, {10, 0, 68}, {{Diner, Old, 1}, {Sweets, Old, 1}});
  for (const float side : {-1, 1}) {
    Floor(kit, {side * 9 - 5, 58}, {side * 9 + 5, 61}, 0, 0xc8c4d0, Patterns::Flagstones());
    CherryTree(kit, {side * 6, 0, 63}, 1.1f);
    Hedge(kit, {side * 10.4f, 0, 58}, {side * 10.4f, 0, 68}, 2.2f);
    Hedge(kit, {side * 4.2f, 0, 58}, {side * 4.2f, 0, 61}, 1.6f);
  }
}

void RopewayCourt(Kit& kit) {
  Floor(kit, {22, 1}, {37, 19}, 0, 0xd8d0e0, Patterns::Flagstones());
  // Mirrors everything about Center.Z = 10. The hedges are centred on z = 3.2 and 16.8 and reach
  // 2.3 each way, which leaves 5.5 to 14.5 open for the station.
  for (const float side : {-1, 1}) {
    const float z = Center.Z + side * 6.8f;
    Hedge(kit, {29.5, 0, z - 2.3f}, {29.5, 0, z + 2.3f}, 1.5f);
    StarLamp(kit, {25, 0, Center.Z + side * 5}, 90 + side * 90, Gold);
    Pine(kit, {32, 0, z}, 1.5f);
    Pine(kit, {35, 0, z + side * 1.5f}, 1.9f);
    Fence(kit, {{29.5, 0, z - 2.4f}, {29.5, 0, z + 2.4f}});
  }
  {
    // The turn holds while this object lives, so the braces end it before the hill is placed in
    // the coordinates of the whole place. Within them, +z looks west to the square: the station's
    // last argument {0, 50, -150} comes out at x = 28 + 150 = 178, close to the hill at 190.
    const auto facingTheSquare = kit.At({28, 0, Center.Z}, 270);
    RopewayStation(kit,
                   Signs::Board("ほしみロープウェイ", "ROPEWAY TO STARGAZER HILL", 0x38409c, Cream),
                   {0, 50, -150});
  }
  DistantHill(kit, {190, -2, Center.Z});
}

void Beyond(Kit& kit) {
  Skyline(kit, Center, {0, 78, 102});
  // The function answers true for a lot that lies outside all four rectangles: the square, the
  // lane, the street, and the strip with both courts. A lot at x = 40, z = 30 passes; at z = 20 it
  // is within 16 of Center.Z and is refused.
  Neighbourhood(kit, Center, 85, [](Vector3 lot) {
    const bool isOnTheSet = (std::abs(lot.X) < 35 && lot.Z > -38 && lot.Z < 45) ||
                            (std::abs(lot.X) < 18 && lot.Z > 0) ||
                            (std::abs(lot.X) < 58 && lot.Z > -38 && lot.Z < 1) ||
                            (lot.X > -58 && std::abs(lot.Z - Center.Z) < 16);
    return !isOnTheSet;
  });
  Balloon(kit, {150, 52, 45}, Candy(0), Cream);
  BigWheel(kit, {0, 0, 175}, 36);
}

void Build(Kit& kit) {
  Square(kit);
  Fountain(kit);
  HousesAroundTheSquare(kit);
  ShoppingLane(kit);
  RopewayCourt(kit);
  ConservatoryCourt(kit);
  Street(kit);
  BroadcastTower(kit);
  Beyond(kit);
}

const Commission plaza("places/plaza", [](Work& work) {
  // Begins with a blank and ends with a line break, because it completes the Environment line of
  // each of the three moods.
  const std::string air = " shadowCenter=0,0,18 shadowReach=62 fogDensity=0.003\n";
  MakePlace(work, {.Bundle = "Plaza",
                   .Name = "plaza",
                   .Build = Build,
                   .IsOpenAir = true,
                   .Day = "Environment mood=day toSun=-0.58,0.72,-0.38" + air,
                   .Dusk = "Environment mood=dusk" + air,
                   .Night = "Environment mood=night" + air,
                   .Effects = Steam(1) + R"(object petals at=0,5,10
  ParticleSystem picture=petal shape=box boxSize=30,1,30 emissionRate=14 prewarm=true startLifetime=8,10 startSpeed=0 startSize=0.07,0.11 startColor=#ffc0d4,#ffe0ea wind=0.3,-0.55,0.1 flutter=0.5 spin=-90,90
)",
                   .Life = R"(object birds thing=street/birds.thing at=0,15,16
object toTheRiver thing=effect/traffic_sign.thing at=0,0,27 turn=0,-90,0 scale=4,1,1.5
object toTheRopeway thing=effect/traffic_sign.thing at=23,0,10 scale=4,1,1.5
object toTheConservatory thing=effect/traffic_sign.thing at=-23,0,10 turn=0,180,0 scale=4,1,1.5
object towerFilm at=0,9.25,-24.83
  OOHPlayer id=1
  object screen turn=-90,180,0 scale=0.94,1,0.529
    MeshRenderer shape=plane shader=Unlit shadows=off
    AudioEmitter minDistance=9
    VideoPlayer
object billboard model=promo/billboard.glb at=6.4,7.3,33.6 turn=0,180,0
  object poster at=0,1.68,0.09
    OOHPlayer id=2
    object screen turn=-90,180,0 scale=0.58,1,0.326
      MeshRenderer shape=plane shader=Unlit shadows=off
object aboveTheFountain
  OOHPlayer id=3
)",
                   .Sounds = {{"field/fountain.ogg", {0, 1, Center.Z}, 3.5, 17},
                              {"field/ropeway.ogg", {31, 2, Center.Z}, 3, 14},
                              {"field/crossing.ogg", {4, 3, -14.5}, 3, 10}},
                   .Turns = Place::Turning{"wheel", Vector3::Forward(), 240}});
});

}  // namespace
}  // namespace Zorvan::Studio::Plaza
