/*
 * Lofts each hat from the top of the crown down to its edge and then adds the trimmings. The last
 * ring of each main loft turns inward again, which gives the hat an underside. OnHead comes before
 * the sewing, since it sets the tilt and height that the rings are measured from.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

// The crowns are wide and high enough for every hairstyle, and the brims clear buns and tails.
void StrawHat(Tailor& t) {
  Decal& decal = t.Print({0, 0}, {.05, .5}, 500);
  for (float r = .02; r < .5f; r += .028f)
    decal.Stroke({{.01, r}, {1, r}}, .004, t.Main.Darker(.3).Faded(.6));
  OnHead(t, {0, .135, -.005}, {-3, 0, 0});
  for (Stitch& stitch :
       t.Loft({Level(.175, 0), Level(.172, .14), Level(.12, .215), Level(.02, .232),
               Level(.012, .25), Level(-.005, .38), Level(-.02, .385), Level(-.005, .2, .2, 0, 1)},
              t.Main, {24})) {
    const Vector3 p = stitch.At - SkullCentre;
    // Distance from the axis plus half the drop, so that the lines keep coming on the steep side
    // of the crown, where the radius hardly grows. From ring .172 to ring .02 the radius adds .092
    // and the drop .076, about six lines of .028.
    stitch.Uv = decal.Uv({.03, p.WithY(0).Length() + (.31f - p.Y) * .5f});
  }
  // Its lowest ring is .241 wide where the straw is .232, so the band lies outside the crown
  // instead of cutting into it.
  t.Loft({Level(.08, .21), Level(.075, .229), Level(.018, .241)}, t.Trim, {24, 0});
  // Its ends lie on the brim.
  t.Within({.225, .05, .08}, {-55, 70, 0}, [&] { Bow(t, {}, .06, t.Trim); });
}

void Beret(Tailor& t) {
  OnHead(t, {.005, .145, -.012}, {-7, 0, -4});
  // Widest at height .065 and narrower again below, from .29 to .222, which makes the cloth hang
  // over its own edge.
  t.Loft({Level(.165, 0), Level(.162, .15), Level(.065, .29, .28), Level(.01, .235, .23),
          Level(-.03, .222, .218, 0, .6), Level(-.03, .1, .1, 0, 1)},
         t.Main, {24, 2});
  t.Ball({0, .183, 0}, .03, t.Trim);
}

void Cap(Tailor& t) {
  OnHead(t, {0, .12, -.005}, {-4, 0, 0});
  t.Loft({Level(.185, 0), Level(.18, .13), Level(.1, .225), Level(0, .238), Level(-.005, .236),
          Level(0, .1, .1, 0, 1)},
         t.Main, {20});
  t.Blob({0, .008, .22}, {.17, .012, .15}, t.Trim, 14, .85);
  t.Ball({0, .187, 0}, .018, t.Trim);
  t.Within({0, .085, .216}, {-22, 0, 0}, [&] { t.Cushion(Star({}, .045), .008, t.Trim); });
}

const Accessory hats[] = {{"head/straw_hat", "head_attach", StrawHat, {0xf3d78f, 0xe8605a}},
                          {"head/beret", "head_attach", Beret, {0xd1495b}},
                          {"head/cap", "head_attach", Cap, {0x3f7fd0, Gold}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
