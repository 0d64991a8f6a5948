/*
 * Models a congratulatory flower stand: Build sets up the tripod, basket, green mound and ribbon,
 * and calls Blossom once per flower in a local frame.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Blossom(Kit& kit, Paint petals) {
  // Five petals, 72 degrees apart, around the current origin; the caller places the flower.
  for (float turn = 0; turn < 360; turn += 72) {
    kit.Egg({Sin(turn) * .04f, Cos(turn) * .04f, 0}, {.036, .036, .016}, petals.Glowing(.12f), 6);
  }
  kit.Ball({0, 0, .012}, .02f, Mustard, 5);
}

void Build(Kit& kit) {
  for (const float yaw : {60, 180, 300}) kit.Rod(Toward(yaw, .26f), {0, .85, 0}, .012f, Linen);
  kit.Lathe({0, .8, 0}, {{0, 0}, {.1, 0}, {.2, .2}}, Oak, 12);
  kit.Egg({0, 1.14, 0}, {.3, .24, .24}, 0x58a868, 10);
  // Turning 137.5 degrees per step keeps neighbours from lining up, while the pitch climbs from
  // -80 to about 15.7.
  for (float i = 0; i < 30; ++i) {
    const Vector3 out =
        Quaternion::FromEuler({-80 + i * 3.3f, i * 137.5f, 0}).Rotate(Vector3::Forward());
    // The radii slightly exceed the mound's .3, .24, .24, so blossoms sit on its surface.
    const auto here = kit.At(Vector3{0, 1.14, 0} + Vector3::Scale(out, {.32, .26, .26}), i * 137.5f,
                             -80 + i * 3.3f);
    Blossom(kit, kit.Roll.Of<Paint>({0xff88a8, Rose, Linen, 0xffb070, 0xc8a8ff}));
  }
  for (const float side : {-1, 1}) {
    kit.Egg({side * .07f, .86, .16}, {.07, .04, .02}, 0xf06888);
    kit.Rod({0, .86, .16}, {side * .07f, .66, .15}, .014f, 0xf06888);
  }
}

const Furniture stand({.Name = "flower_stand", .Build = Build});

}  // namespace
}  // namespace Zorvan::Studio
