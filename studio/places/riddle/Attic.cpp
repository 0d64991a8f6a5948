// A clockmaker's attic at night. All its clocks have been stopped, because behind the curtain sleeps
// a baby; much in the room tells of it.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/riddle/RiddleThings.h"
#include "studio/rooms/kit/Joinery.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;
using Joinery::Brass;

// Half of the floor, the walls beside the roof, and the ridge.
constexpr float Wide = 5.4f, Deep = 6.4f, Knee = 2.5f, Ridge = 6.5f;
constexpr Paint Plaster = 0xe8c8a0, Beam = 0x80503c, Wool = 0xff9cb0, Moonlight = 0xa8c0ff;

const HostScreen MainScreen{{0, 1.5f, Deep - .22f}, 180, 2.1f}, Second{{-3.1f, 1.7f, -Deep + .1f}, 0, 1.5f};

const std::vector<Clue> Clues{
    {"bell", {3.3f, 1.45f, 5.1f}, 205, 1.3f, 1.7f},
    {"clocks", {Wide - .1f, 1.75f, 1.2f}, 270, 2.4f, 2.3f},
    {"workbench", {-Wide + .7f, 1.05f, 1.4f}, 90, 1.1f, 1.15f, .55f, 1.25f},
    {"knitting", {Wide - 1.2f, .75f, -3}, 290, 1, 1.3f, .6f, 1.3f},
    {"portraits", {-Wide + .1f, 1.55f, -2.2f}, 90, 1.7f, 1.5f},
    {"curtain", {-3.5f, 1.5f, Deep - 1.1f}, 150, 1.4f, 1.8f}};

void Build(Kit& kit) {
  Floor(kit, {-Wide, -Deep}, {Wide, Deep}, 0, 0xb07c54, Patterns::Planks());
  for (const float side : {-1.f, 1.f}) {
    const auto solid = kit.Solid();
    {
      const auto wall = kit.At({side * Wide, 0, 0}, side * -90);
      kit.Tiled({Deep, 0, 0}, {-2 * Deep, 0, 0}, {0, Knee, 0}, 1.6f, Plaster, Patterns::Slats());
      kit.Tiled({Deep, Knee, 0}, {-2 * Deep, 0, 0}, {0, Ridge - Knee, Wide}, 1.6f,
                Paint(0xc89468), Patterns::Planks());
    }
    const auto gable = kit.At({0, 0, side * Deep}, side > 0 ? 180 : 0);
    kit.Tiled({Wide, 0, 0}, {-2 * Wide, 0, 0}, {0, Ridge, 0}, 1.6f, Plaster, Patterns::Slats());
  }
  BuildScreen(kit, MainScreen, Brass);
  BuildScreen(kit, Second, Brass);
  kit.Lamp({0, 4, 0}, Warm, 3, 10);
}

const Commission attic("places/riddle_attic", [](Work& work) {
  MakePlace(work, {.Bundle = "RiddleAttic",
                   .Name = "riddle_attic",
                   .Build = Build,
                   .Day = "Environment mood=night skyLight=0.3,0.24,0.26 skyClouds=0 skyStars=1 "
                          "shadowReach=0\n",
                   .Life = LifeOf({MainScreen, Second}, Clues),
                   .BakeReach = 3});
});

}  // namespace
}  // namespace Zorvan::Studio
