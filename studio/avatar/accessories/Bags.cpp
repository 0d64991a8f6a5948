/*
 * Models two bags worn on the body, a pouch on a belt and a backpack with straps, each put
 * together from simple shapes and hung on a named attachment point.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Accessory pouch("waist/pouch", "waist_attach", [](Tailor& t) {
  constexpr Paint leather = 0xb9794a;
  t.Hoop({0, .675, 0}, {.152, .012, 0}, {0, 0, .122}, {.005, .012}, leather.Darker(.4));
  // This frame lies just outside the belt's oval and is turned to follow it, so the shapes inside
  // are placed from the pouch's own middle.
  t.Within({-.11, .63, .118}, {0, -36, 0}, [&] {
    t.Blob({}, {.052, .048, .026}, leather, 12, .6);
    t.Blob({0, .022, .006}, {.055, .03, .026}, leather.Darker(.2), 12, .6);
    t.Ball({0, .002, .033}, .008, Gold);
  });
});

const Accessory backpack(
    "back/backpack", "back_attach",
    [](Tailor& t) {
      // It hangs low, so that the longest hair ends above it.
      t.Blob({0, .745, -.168}, {.105, .1, .062}, t.Main, 14, .6);
      t.Blob({0, .708, -.225}, {.075, .042, .024}, t.Trim, 12, .5);
      t.Blob({0, .806, -.175}, {.108, .042, .065}, t.Main.Darker(.2), 14, .6);
      // One strap is described, at +x; Pair adds its mirror image.
      t.Pair([&] {
        t.Hoop({.082, .89, -.005}, {-.008, .125, 0}, {0, 0, .104}, {.006, .014}, t.Main.Darker(.4));
        t.Cord({{.076, .96, -.092}, {.072, .9, -.114}, {.066, .82, -.132}}, .011,
               t.Main.Darker(.4));
      });
    },
    {0xf29a48});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
