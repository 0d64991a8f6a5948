/*
 * Models a telescope on a tripod.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  for (const float yaw : {60, 180, 300}) kit.Rod(Toward(yaw, .3f), {0, .9, 0}, .016f, Oak, 6);
  kit.Ball({0, .92, 0}, .05f, Brass);
  // Stays in force to the end, so tube, rim, lens and eyepiece are all laid out along one tilted
  // axis, with positive y toward the lens.
  const auto tube = kit.At({0, 1, 0}, 40, 62);
  kit.Lathe({}, {{0, -.28}, {.05, -.28}, {.065, .26}}, 0x5c64b8, 14);
  kit.Lathe({}, {{.065, .25}, {.076, .25}, {.076, .36}, {.064, .36}, {.064, .33}}, Brass, 14);
  kit.Lathe({}, {{.064, .33}, {0, .34}}, {0xb8e4ff, .6f}, 14);
  kit.Drum({0, -.38, 0}, .022f, .1f, Brass);
}

const Furniture telescope({.Name = "telescope", .Build = Build});

}  // namespace
}  // namespace Zorvan::Studio
