#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

constexpr Paint Bamboo = 0xc89a5c;

const Accessory lantern("handheld/lantern", "hand_attach_L", [](Tailor& t) {
  InFist(t, true);
  t.Cord({{0, -.05, -.015}, {0, .06, .02}, {0, .13, .09}, {0, .15, .17}}, .008, Bamboo);
  t.Cord({{0, .15, .17}, {0, .1, .17}}, .003, Ink);
  Decal& decal = t.Print({0, -.1}, {.03, .1});
  for (float y = -.06; y < .07f; y += .02f) decal.Stroke({{.005, y}, {1, y}}, .003, 0xe8843a);
  const Frame local = t.Place().Inverse();
  for (Stitch& stitch : t.Blob({0, .02, .17}, {.068, .078, .068}, Paint(0xffc878, .97), 14)) {
    stitch.Uv = decal.Uv({.02, (local * stitch.At).Y - .02f});
  }
  for (const float y : {.096, -.056}) t.Blob({0, y, .17}, {.034, .011, .034}, 0xb8433f, 10, .5);
});

const Accessory fan("handheld/fan", "hand_attach_R", [](Tailor& t) {
  InFist(t);
  t.Cord({{0, -.05, 0}, {0, .1, 0}}, .008, Bamboo);
  Decal& decal = t.Print({-.11, .05}, {.11, .27});
  decal.Fill(Oval({0, .06}, {.2, .08}), 0x5aa8e8);
  decal.Fill(Oval({0, .19}, {.034, .04}), 0xf2644f);
  for (const float y : {.228, .146}) decal.Fill(Box({-.016, y}, {.016, y + .008f}), Ink);
  t.Within({}, {0, 90, 0}, [&] {
    const Frame local = t.Place().Inverse();
    for (Stitch& stitch : t.Cushion(Oval({0, .16}, {.095, .088}), .005, Cream)) {
      stitch.Uv = decal.Uv({(local * stitch.At).X, (local * stitch.At).Y});
    }
  });
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
