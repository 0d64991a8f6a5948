/*
 * Models a square floor cushion with a button in the middle and four corner balls, placed 90
 * degrees apart from 45.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Cushion(kit, {0, .07, 0}, {.52, .14, .52}, Mustard);
  kit.Egg({0, .138, 0}, {.025, .01, .025}, Coral);
  for (const float yaw : {45, 135, 225, 315}) kit.Ball(Toward(yaw, .33f).WithY(.06), .022f, Coral);
}

const Furniture cushion({.Name = "cushion", .Build = Build});

}  // namespace
}  // namespace Zorvan::Studio
