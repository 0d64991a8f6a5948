/*
 * Builds three head accessories around a half hoop that runs over the head from side to side. Two
 * of them share Band, which also places them on the head, so it has to be called before anything
 * else is sewn. The headphones use a wider hoop of their own.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Band(Tailor& t, Paint paint) {
  OnHead(t);
  t.Hoop({0, 0, .03}, {.228, 0, 0}, {0, .234, .01}, {.017, .015}, paint, .5);
}

void Ribbon(Tailor& t) {
  Band(t, t.Main);
  t.Within({.085, .25, .06}, {-10, 0, -22}, [&] {
    t.Ball({}, .028, t.Main);
    for (const float side : {-1, 1}) {
      // Grows from .014 at the knot to .075 and closes with a radius of 0.
      t.Loft({{{}, .014}, {{side * .11f, .025, 0}, .075, .035}, {{side * .13f, .03, 0}, 0}}, t.Main,
             {10, 2, {}});
    }
  });
}

void Ears(Tailor& t) {
  Band(t, t.Main);
  CatEars(t, t.Main, t.Trim, .012);
}

void Headphones(Tailor& t) {
  OnHead(t);
  t.Hoop({0, -.03, .038}, {.25, 0, 0}, {0, .275, 0}, {.011, .024}, Cream, .5);
  t.Pair([&] {
    t.Blob({.222, -.06, .038}, {.042, .074, .054}, Cream, 14, .7);
    t.Blob({.255, -.06, .038}, {.022, .05, .042}, t.Main, 14, .8);
  });
}

const Accessory bands[] = {{"head/headband", "head_attach", Ribbon, {0xf0506a}},
                           {"head/cat_ears", "head_attach", Ears, {0x4a4266, 0xffb3c0}},
                           {"head/headphones", "head_attach", Headphones, {0xff8a5c}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
