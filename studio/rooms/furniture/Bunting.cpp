/*
 * Hangs nine pennants on a sagging cord; both follow the same curve, so they stay joined.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

Vector3 Cord(float t) {
  return {(t - .5f) * 1.8f, .16f - .16f * Sin(t * 180), .02};
}

void Build(Kit& kit) {
  constexpr Paint colours[] = {Coral, Mustard, Teal, Linen, Lilac};
  kit.Sweep(Cord, .005f, Linen, 12, 3);
  for (int i = 0; i < 9; ++i) {
    // The .08 left at either end keeps neighbouring pennants apart.
    const Vector3 left = Cord((i + .08f) / 9), right = Cord((i + .92f) / 9);
    kit.Triangle(left, right, (left + right) / 2 - Vector3{0, .21, 0}, colours[i % 5].Glowing(.1f));
  }
}

const Furniture bunting({.Name = "bunting", .Build = Build, .Stands = Stands::OnWall});

}  // namespace
}  // namespace Zorvan::Studio
