/*
 * Draws the mask's markings on a decal, sews a group of rounded shapes at the head and then lays
 * the decal over that group by flat projection.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

// Pushed aside, as it is worn between dances.
const Accessory mask("mask/fox_mask", "mask_attach", [](Tailor& t) {
  constexpr Paint red = 0xe0404a;
  Decal& decal = t.Print({-.12, -.12}, {.12, .18});
  decal.Pair([&] {
    decal.Stroke(Bezier({{.022, .002}, {.035, .026}, {.06, .03}, {.076, .016}}), .008, Ink);
    decal.Fill(Oval({.036, .055}, {.013, .008}), red);
    for (const float y : {-.02, -.042}) decal.Stroke({{.05, y}, {.09, y + .01f}}, .006, red);
    decal.Fill({{.045, .09}, {.078, .09}, {.072, .145}}, red);
  });
  OnHead(t, {-.165, .085, .17}, {-22, -44, 14});
  // Has to be taken after OnHead, because it undoes the placement that OnHead sets; before it, the
  // markings would slide off the mask.
  const Frame flat = t.Place().Inverse();
  for (Stitch& stitch : t.Gather([&] {
         t.Blob({}, {.098, .105, .04}, Cream, 16);
         t.Blob({0, -.05, .03}, {.036, .03, .04}, Cream);
         for (const float s : {-1, 1})
           t.Cushion({{s * .02f, .07}, {s * .092f, .04}, {s * .08f, .17}}, .014, Cream);
       })) {
    const Vector3 p = flat * stitch.At;
    // Dropping Z gives front and back the same picture. An ear tip at {.08, .17} still falls
    // inside the print, which ends at .18.
    stitch.Uv = decal.Uv({p.X, p.Y});
  }
  t.Ball({0, -.045, .07}, .01, Ink);
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
