/*
 * Models a microphone on a round-based stand.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Lathe({}, {{0, 0}, {.17, 0}, {.16, .025}, {.02, .05}, {.013, .09}, {.013, 1}}, Navy, 16);
  kit.Drum({0, .6, 0}, .02f, .06f, Brass);
  // The frame starts at height 1, where the pole's profile ends, and tilts grip and head together
  // by 35 degrees.
  const auto head = kit.At({0, 1, 0}, 0, 35);
  kit.Lathe({}, {{0, -.06}, {.016, -.06}, {.026, .1}}, 0xff88a8, 10);
  kit.Ball({0, .13, 0}, .045f, Steel, 12);
}

const Furniture stand({.Name = "microphone", .Build = Build});

}  // namespace
}  // namespace Zorvan::Studio
