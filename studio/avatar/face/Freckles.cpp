/*
 * Offers marks for the cheeks, each a function that paints a decal and is handed to Freckles.
 * Those painted within Pair appear on both sides, while the mole and the stickers stay on one.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Few(Decal& decal) {
  decal.Pair([&] {
    for (int i = 0; i < 7; ++i) {
      // The dots step from .045 to .111 across, every second one .008 lower, and Scatter breaks up
      // the zigzag.
      const Vector2 at{.045f + i * .011f, -.014f - .008f * (i % 2) - .008f * Scatter(i)};
      decal.Fill(Oval(at, {.0024, .0022}), Paint(0x8a4a2a).Faded(.6));
    }
  });
}

void Mole(Decal& decal) {
  decal.Fill(Oval({.106, -.016}, {.0034, .0034}), 0x55303a);
}

void Blushing(Decal& decal) {
  decal.Pair([&] {
    decal.Blush({.098, -.02}, {.036, .019}, Paint(0xff5a78).Faded(.5));
    for (const float x : {.082, .095, .108}) {
      decal.Stroke({{x, -.027}, {x + .006f, -.014}}, .0022, Paint(0xd8405c).Faded(.75));
    }
  });
}

void Sticker(Decal& decal) {
  decal.Fill(Star({-.1, -.022}, .015), Gold);
  decal.Fill(Star({-.076, -.03}, .007), 0x6fd0f0);
}

const Part parts[] = {
    {"freckles/ch004_none", [](Tailor&) {}},
    {"freckles/ch004_few", [](Tailor& t) { Freckles(t, Few); }},
    {"freckles/ch004_mole", [](Tailor& t) { Freckles(t, Mole); }},
    {"freckles/ch004_blush", [](Tailor& t) { Freckles(t, Blushing); }},
    {"freckles/ch004_star", [](Tailor& t) { Freckles(t, Sticker); }},
};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
