/*
 * Builds clear glasses and sunglasses from one function, which gathers rims, arms, bridge and
 * lenses so that a single outline setting reaches them together.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Frames(Tailor& t, float height, bool isDark) {
  OnHead(t);
  ThinOutline(t.Gather([&] {
    t.Pair([&] {
      t.Hoop({.078, -.052, .183}, {.06, 0, -.016}, {0, height, .004}, {.0042, .0042}, t.Main);
      t.Cord({{.138, -.04, .167}, {.182, -.03, .1}, {.185, -.03, 0}}, .004, t.Main);
      // Leaves just the inner lambda, so clear glasses skip the lenses but still get the bridge
      // below.
      if (!isDark) return;
      // The 15 degrees follow the rim, which falls back by .016 over .06, and the lens repeats the
      // rim's half axes to fill it.
      t.Within({.078, -.052, .183}, {4, 15, 0}, [&] {
        t.Cushion(Oval({}, {.06, height}), .003, t.Trim);
        t.Cord({{-.02, -.005, .004}, {.01, .028, .004}}, .004, t.Trim.Lighter(.6));
      });
    });
    t.Hoop({0, -.047, .199}, {.02, 0, 0}, {0, .01, 0}, {.004, .004}, t.Main, .5);
  }),
              0);
}

const Accessory glasses[] = {
    {"face/glasses", "eye_attach", [](Tailor& t) { Frames(t, .056, false); }, {0xb8433f}},
    {"face/sunglasses", "eye_attach", [](Tailor& t) { Frames(t, .05, true); }, {Gold, 0x453a66}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
