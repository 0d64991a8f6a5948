/*
 * Builds the riverside street and hands it to MakePlace with its moods, sounds and moving things.
 * Build calls the parts one after another, and each puts its models into the same kit at
 * coordinates of the shared map. Model and text are tied by name and by number: marks set in the
 * kit are called by name in the text of the commission, and the fans, the drummer and several
 * sounds repeat positions written in the functions. Move one and the other must follow.
 */
#include "studio/places/riverside/Riverside.h"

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
#include "studio/places/parts/Stalls.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio::Riverside {
namespace {

using namespace Palette;
using namespace Shops;
using enum HouseStyle;

constexpr Paint Ochre = 0xf4d098, Rouge = 0xe89480, Celadon = 0xc0dcc4, Plaster = 0xfaf0dc;

// Each row runs from its left end to its right as seen from the street, which is why the east bank
// goes from high z to low while the west bank goes up. Swapped ends would turn the fronts away.
// Both banks leave z = 103 to 115 free for the two larger fronts.
void Houses(Kit& kit) {
  HouseRow(kit, "west bank", {-HalfWidth, 0, South}, {-HalfWidth, 0, 103},
           {{Sweets, Old, 1},
            {Lanterns, Old, 1, Ochre},
            {Books, Cottage, 1, Celadon},
            {Crab, Old, 2},
            {Tea, Old, 1, Rouge}});
  HouseRow(kit, "west bank", {-HalfWidth, 0, 115}, {-HalfWidth, 0, North},
           {{Ramen, Old, 1},
            {Diner, Old, 2, Rouge},
            {Coffee, Townhouse, 1, Celadon},
            {Sweets, Old, 1, Ochre}});
  HouseRow(kit, "east bank, south", {HalfWidth, 0, 103}, {HalfWidth, 0, South},
           {{Diner, Old, 1},
            {Coffee, Cottage, 1, Ochre},
            {Inn, Old, 2},
            {Ramen, Old, 1, Rouge},
            {Tea, Old, 1, Celadon}});
  HouseRow(
      kit, "east bank, north", {HalfWidth, 0, North}, {HalfWidth, 0, 115},
      {{Lanterns, Old, 1, Rouge}, {Tea, Old, 2}, {Books, Townhouse, 1, Ochre}, {Sweets, Old, 1}});
  HouseRow(kit, "gate, east", {HalfWidth, 0, South}, {4, 0, South},
           {{Florist, Old, 1, Plaster, nullptr, &Diner}});
  HouseRow(kit, "gate, west", {-4, 0, South}, {-HalfWidth, 0, South},
           {{Ramen, Old, 1, Ochre, &Sweets}});
  {
    // The placement holds as long as this object lives, so the braces end it before the next house
    // is placed. These two stand at 109, the middle of the gap, and face each other across the
    // canal.
    const auto here = kit.At({HalfWidth, 0, 109}, 270);
    SongHouse(kit);
  }
  {
    const auto here = kit.At({-HalfWidth, 0, 109}, 90);
    GalleryFront(kit);
  }
  const auto here = kit.At({0, 0, North}, 180);
  LanternHall(kit);
}

// The houses at the gate leave x = -4 to 4 open, and the fence closes just that gap. The lane
// behind it, from z = 70 back to 56, is there to be looked into, and its row of houses ends the
// view.
void WayToThePlaza(Kit& kit) {
  const Picture sign = Signs::Board("みなも広場", "MINAMO PLAZA", Cream, 0xc8323c);
  StreetGate(kit, {0, 0, South + 1.4f}, 6.6f, sign, sign);
  Fence(kit, {{-4, 0, South}, {4, 0, South}});
  Floor(kit, {-10, 56}, {10, South}, 0, 0xe4cfc0, Patterns::Paving());
  HouseRow(kit, "lane", {10, 0, 56}, {-10, 0, 56},
           {{Tea, Old, 1}, {Coffee, Cottage, 2, Ochre}, {Books, Old, 1}});
  Garland(kit, {-4, 5.4, 66}, {4, 5.4, 65}, .7f, Hanging::Lanterns, 9);
}

void Life(Kit& kit) {
  const auto seeded = kit.Seeded("life");
  StoneRings(kit, {0, 0, 79}, .8f, {0x84acd0, 0xe8e0e4, 0xe8e0e4, 0xeca890, 0xe8e0e4, 0x84acd0});
  Decal(kit, {0, 0, 79}, {1.8, 1.8}, White, Signs::Manhole());
  // Both stalls are turned partly to the canal and partly to the gate. The wind bells in the
  // commission sound at the second one, so they must move with it.
  Stall(kit, {7.6, 0, 82}, 235, Stalls::CandyApples);
  Stall(kit, {-7.6, 0, 82.5}, 125, Stalls::ShavedIce);
  kit.Lamp({0, 4, 78}, Warm, 2.8f, 10);
  for (const float side : {-1, 1}) {
    LanternPost(kit, {side * 4.2f, 0, 78});
    GrassRound(kit, {side * 8.2f, 0, 137}, .7f);
    CherryTree(kit, {side * 8.2f, 0, 137}, 1.25f);
    // The tables are not opposite each other: the east one stands at z = 123.8, the west one at
    // 101.2.
    const Vector3 table{side * 6.4f, 0, side > 0 ? 123.8f : 101.2f};
    Parasol(kit, table, Red, Red.Lighter(.12f));
    CafeTable(kit, table, Red);
  }
  // Where the crab begins to climb, and where the drummer turns.
  kit.Mark("crab", {.2f - HalfWidth, 5.3, 93.2}, 90);
  // Three marks of one name, which the drummer's route calls route_1 to route_3, so their order
  // here is the order of the walk. The drummer is placed at the first, z = 88.
  for (const float z : {88, 109, 130}) kit.Mark("route", {-8.4, 0, z});
}

// Where the fans wait for Lantern Hall to open.
void Barriers(Kit& kit) {
  // Rails on three sides make a pen on either hand, open towards the hall, with 6.9 metres free
  // between the two. The block fills the pen exactly: x from 3.45 to 7.25 and z from 138.7 to
  // 141.6.
  for (const float side : {-1, 1}) {
    const Vector3 inner{side * 3.45f, 0, 138.7}, outer = inner.WithX(side * 7.25f);
    Railing(kit, inner, outer, Red, .6f);
    for (const Vector3 corner : {inner, outer}) Railing(kit, corner, corner.WithZ(141.6), Red, .6f);
    kit.Block({side * 5.35f, 0, 140.15}, {3.8, 1.6, 2.9});
  }
}

void Beyond(Kit& kit) {
  // Halfway between South and North.
  const Vector3 middle{0, 0, 106};
  Skyline(kit, middle, {0, 120});
  // Keeps lots beside the street or behind the lane: (31, 100) and (20, 40) stay, while (20, 50)
  // is left out. The wheel at z = 200 thus has a free view along the street.
  Neighbourhood(kit, middle, 75, [](Vector3 lot) { return std::abs(lot.X) > 30 || lot.Z < 42; });
  BigWheel(kit, {0, 0, 200}, 36);
  DistantHill(kit, {190, -2, 10});
  // Holds for all that is built after it in this function, so things that are not backdrop belong
  // above. The mast starts at 23, the height of the tower.
  const auto backdrop = kit.Shown(Reach::Backdrop);
  Tower(kit, {0, 0, -32}, {15, 23, 13}, 0xe0d8f8);
  Mast(kit, {0, 23, -32}, 19);
}

void Build(Kit& kit) {
  Canal(kit);
  Houses(kit);
  WayToThePlaza(kit);
  Life(kit);
  Barriers(kit);
  Beyond(kit);
}

const Commission riverside("places/riverside", [](Work& work) {
  // Begins with a space and ends with a line end, as it is joined between the mood and whatever
  // objects follow. The shadows reach from z = 54 to 162, past both ends of the street.
  const std::string air = " shadowCenter=0,0,108 shadowReach=54 fogDensity=0.003\n";
  // The fireflies' box, 44 long around z = 109, keeps within the canal's length. The water sounds
  // lie ten metres apart at the height of the water, and their three recordings take turns so that
  // neighbours differ.
  MakePlace(work, {.Bundle = "Riverside",
                   .Name = "riverside",
                   .Build = Build,
                   .IsOpenAir = true,
                   .Day = "Environment mood=day" + air,
                   .Dusk = "Environment mood=dusk" + air,
                   .Night = "Environment mood=night" + air + R"(object fireflies at=0,0,109
  ParticleSystem picture=glow isAdditive=true shape=box boxSize=8,2,44 emissionRate=14 prewarm=true startLifetime=5,8 startSpeed=0,0.1 startSize=0.05,0.09 startColor=#d8ff80 colorOverLifetime=#ffffff00,#ffffff,#ffffff00 flutter=0.4
)",
                   .Life = R"(object birds thing=street/birds.thing at=0,15,110
node crab_1
  CrabController crabTemplate=@creature/crab.thing crabCopySpawn=. waitToStartTimeSeconds=2 crabDisappearTime=0.5
object fans thing=fans/queue.thing at=0,0,140.15
object drummer thing=creature/drummer.thing at=-8.4,0,88
  ZombieRoute positionList=route_1;route_2;route_3
  KuidaoreController animator=. animationEventReceiver=. navAgent=. audioSource=. zombieRoute=. drumBeat=@se/drum.wav
)",
                   .Sounds = {{"field/canal_1.ogg", {0, -.8, 89}, 3, 13},
                              {"field/canal_2.ogg", {0, -.8, 99}, 3, 13},
                              {"field/canal_3.ogg", {0, -.8, 109}, 3, 13},
                              {"field/canal_1.ogg", {0, -.8, 119}, 3, 13},
                              {"field/canal_2.ogg", {0, -.8, 129}, 3, 13},
                              {"field/wind_bells.ogg", {-7.6, 2, 82.5}, 2, 9}},
                   .Turns = Place::Turning{"wheel", Vector3::Forward(), 240}});
});

}  // namespace
}  // namespace Zorvan::Studio::Riverside
