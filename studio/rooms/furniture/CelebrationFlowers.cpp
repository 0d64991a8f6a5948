/*
 * Builds a congratulatory flower stand: a fan of blooms on three legs with a leaning board in
 * front, and a separate quad for the message on that board.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Rosette(Kit& kit, Paint petals) {
  for (float turn = 0; turn < 360; turn += 60) {
    kit.Egg({Sin(turn) * .05f, Cos(turn) * .05f, 0}, {.046, .046, .02}, petals.Glowing(.1f), 6);
  }
  kit.Ball({0, 0, .016}, .026f, Mustard, 5);
}

// A fan of flowers over the board.
void Fan(Kit& kit) {
  kit.Egg({0, 1.46, -.02}, {.44, .34, .12}, 0x58a868, 12);
  const Paint blooms[] = {0xff88a8, Linen, 0xffb070, 0xc8a8ff, Rose};
  int bloom = 0;
  for (int ring = 0; ring < 4; ++ring) {
    // One bloom in the middle, then rings of 6, 12 and 18, 37 in all.
    const int count = ring == 0 ? 1 : ring * 6;
    for (int i = 0; i < count; ++i) {
      // The extra 11 degrees a ring keep the blooms from lining up in spokes.
      const float turn = 360.f * static_cast<float>(i) / static_cast<float>(count) + ring * 11.f;
      const float out = static_cast<float>(ring) * .125f;
      // Outer blooms sit farther back, from z = .1 in the middle to .055 at the rim, which rounds
      // the fan.
      const auto here = kit.At({out * Sin(turn), 1.46f + out * Cos(turn) * .8f, .1f - out * .12f}, 0);
      Rosette(kit, blooms[bloom++ % 5]);
    }
  }
}

void Build(Kit& kit) {
  for (const float side : {-1, 1}) {
    kit.Rod({side * .36f, 0, .16}, {side * .2f, 1.3, -.02}, .02f, Oak);
  }
  kit.Rod({0, 0, -.26}, {0, 1.3, -.05}, .02f, Oak);
  Fan(kit);
  // The board leans against the legs.
  const auto leaning = kit.At({0, .55, .14}, 0, -5);
  kit.Box({0, -.43, -.014}, {.63, .86, .018}, 0xe8607c);
  kit.Box({0, -.4, -.001}, {.58, .8, .008}, 0xfffaf0);
  for (const float side : {-1, 1}) {
    kit.Egg({side * .08f, .5, .02}, {.085, .05, .02}, 0xe8607c);
    kit.Rod({side * .03f, .48, .02}, {side * .13f, .41, .02}, .014f, 0xe8607c);
  }
}

// The quad repeats the paper's size of .58 x .8, its middle at y = .55 and its lean of 5 degrees,
// set slightly in front. Change them together.
const Furniture flowers({.Name = "celebration_flowers",
                         .Build = Build,
                         .Life = R"(object MessageBoard at=0,0.55,0.155 turn=5,180,0 scale=0.58,0.8,1
  MeshRenderer shape=quad shader=Unlit color=#f4efe8
)"});

}  // namespace
}  // namespace Zorvan::Studio
