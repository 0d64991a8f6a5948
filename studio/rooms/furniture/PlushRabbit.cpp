/*
 * Models a seated plush rabbit from overlapping rounded shapes, with the paired features made in
 * one mirrored loop.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Egg({0, .11, 0}, {.115, .115, .1}, Rose, 14);
  kit.Egg({0, .1, .045}, {.075, .08, .065}, Linen, 10);
  kit.Egg({0, .29, 0}, {.125, .105, .11}, Rose, 14);
  kit.Ball({0, .28, .108}, .01f, 0xe87890);
  // The sign of side mirrors each x position.
  for (const float side : {-1, 1}) {
    kit.Ball({side * .048f, .3, .097}, .012f, 0x402838);
    kit.Egg({side * .08f, .268, .078}, {.02, .013, .012}, 0xffa0b8);
    kit.Egg({side * .075f, .035, .09}, {.04, .035, .055}, Rose);
    kit.Egg({side * .105f, .14, .05}, {.03, .05, .035}, Rose);
    // Opposite roll angles mirror the ears; the frame ends with each pass, so the second side
    // starts unturned.
    const auto ear = kit.At({side * .05f, .36, 0}, 0, 0, side * -9);
    kit.Egg({0, .09, 0}, {.036, .105, .022}, Rose);
    kit.Egg({0, .09, .011}, {.018, .075, .014}, 0xffa0b8);
  }
}

const Furniture rabbit({.Name = "rabbit", .Build = Build});

}  // namespace
}  // namespace Zorvan::Studio
