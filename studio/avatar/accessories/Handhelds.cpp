/*
 * Builds things that are carried in a hand, out of cords, blobs and lofts. Before it sews
 * anything, each builder calls InFist, with true for the left hand's attachment point, so that the
 * numbers after it are relative to the grip. The lantern and the fan also draw a decal and then
 * overwrite the Uv of their stitches to lay it on.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

constexpr Paint Bamboo = 0xc89a5c;

const Accessory lantern("handheld/lantern", "hand_attach_L", [](Tailor& t) {
  InFist(t, true);
  t.Cord({{0, -.05, -.015}, {0, .06, .02}, {0, .13, .09}, {0, .15, .17}}, .008, Bamboo);
  t.Cord({{0, .15, .17}, {0, .1, .17}}, .003, Ink);
  Decal& decal = t.Print({0, -.1}, {.03, .1});
  // Seven lines, from -.06 to .06. The limit lies halfway to the next step, so rounding in the
  // float sum can neither drop the last line nor add one.
  for (float y = -.06; y < .07f; y += .02f) decal.Stroke({{.005, y}, {1, y}}, .003, 0xe8843a);
  const Frame local = t.Place().Inverse();
  for (Stitch& stitch : t.Blob({0, .02, .17}, {.068, .078, .068}, Paint(0xffc878, .97), 14)) {
    // A constant X that crosses every stroke turns the lines into rings around the lantern. Taking
    // off .02, the height of the blob's centre, puts the middle of the paper at 0 on the decal.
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
    // Read inside Within, so that it also undoes the quarter turn; taken outside, X would run
    // through the thickness of the fan and the picture would collapse into a line.
    const Frame local = t.Place().Inverse();
    for (Stitch& stitch : t.Cushion(Oval({0, .16}, {.095, .088}), .005, Cream)) {
      stitch.Uv = decal.Uv({(local * stitch.At).X, (local * stitch.At).Y});
    }
  });
});

// From the stall in the plaza: a scoop with craters, in a cone.
const Accessory moonIce("handheld/moon_ice", "hand_attach_R", [](Tailor& t) {
  InFist(t);
  // The rings run from top to bottom, and the radius of 0 at either end closes the cone.
  t.Loft({Level(.092, 0), Level(.092, .043), Level(.07, .041), Level(-.075, .008), Level(-.078, 0)},
         0xe8b070, {12, 0});
  const Vector3 moon{0, .13, 0};
  t.Ball(moon, .056, Paint(0xfff0b0, .35f), 14);
  for (const Vector3 way : {Vector3{.5, .6, .62}, {-.45, .25, .86}, {.1, .9, -.42}, {-.8, .3, -.5}}) {
    // The directions are about one unit long, so a crater reaches .046 + .013 = .059 from the
    // centre and stands .003 out of the scoop of .056.
    t.Ball(moon + way * .046f, .013, Paint(0xf4d884, .25f), 8);
  }
});

// What the people of the city work with.
const Accessory broom("handheld/broom", "hand_attach_R", [](Tailor& t) {
  InFist(t);
  t.Cord({{0, -.62, 0}, {0, .26, 0}}, .011, Bamboo);
  t.Blob({0, -.62, 0}, {.04, .05, .03}, 0xb8433f, 10);
  // Five bundles, which fan out as they fall: the outermost goes from .018 at the head to .08 at
  // the tip.
  for (float x = -2; x < 2.1f; ++x) {
    t.Cord({{x * .009f, -.62, 0}, {x * .022f, -.75, 0}, {x * .04f, -.88, .012}}, .016, 0xe8c478);
  }
});

const Accessory basket("handheld/basket", "hand_attach_L", [](Tailor& t) {
  InFist(t, true);
  t.Cord({{0, -.02, -.1}, {0, .0, 0}, {0, -.02, .1}, {0, -.12, .12}}, .008, Bamboo);
  // Starts at the first point of the cord above, so that the two form one handle down to both ends
  // of the basket.
  t.Cord({{0, -.02, -.1}, {0, -.12, -.12}}, .008, Bamboo);
  t.Blob({0, -.17, 0}, {.1, .065, .13}, 0xd8a860, 14);
  // The tops reach -.08, above the basket's own top at -.105, and so stay visible.
  for (const float z : {-.06f, .0f, .06f}) t.Blob({0, -.115, z}, {.045, .035, .035}, 0xf2644f, 8);
});

const Accessory wateringCan("handheld/watering_can", "hand_attach_R", [](Tailor& t) {
  constexpr Paint tin = 0x5cc0b4;
  InFist(t);
  t.Cord({{0, -.02, -.07}, {0, .012, 0}, {0, -.02, .07}, {0, -.09, .07}}, .009, tin);
  t.Cord({{0, -.02, -.07}, {0, -.09, -.07}}, .009, tin);
  t.Blob({0, -.15, 0}, {.075, .075, .085}, tin, 14);
  t.Cord({{0, -.18, .07}, {0, -.12, .17}, {0, -.04, .24}}, .013, tin);
  t.Blob({0, -.03, .25}, {.032, .026, .02}, Gold, 10);
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
