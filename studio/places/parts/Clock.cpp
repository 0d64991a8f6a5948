/*
 * Builds a clock face and its three hands, each hand a named part of its own that can be turned
 * alone. The dial is scaled as a whole, so the hands keep their fixed measures.
 */
#include "studio/places/parts/Clock.h"

#include "studio/places/Palette.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

void Hand(Kit& kit, const char* name, float z, Vector2 size, Paint paint, float angle) {
  // The turn comes before the part, and the hand reaches .025 behind the pivot.
  const auto turned = kit.At({0, 0, z}, 0, 0, angle);
  const auto part = kit.Part(name);
  kit.Box({0, -.025, 0}, {size.X, size.Y + .025f, .003}, paint);
}

}  // namespace

void ClockHands(Kit& kit, Paint paint, float boldness) {
  // Ten past ten: 10 * 30 + 5 = 305 degrees and 10 * 6 = 60.
  Hand(kit, "hour", .004f, {.018f * boldness, .09}, paint, 305);
  Hand(kit, "minute", .008f, {.012f * boldness, .135}, paint, 60);
  Hand(kit, "second", .012f, {.005f * boldness, .14}, {0xe86860, paint.Glow}, 200);
}

void Clock(Kit& kit, Vector3 middle, float size) {
  constexpr float Width = .41f;  // with its rim
  const auto here = kit.At(middle);
  const auto scaled = kit.Scaled(size / Width);
  const auto cutOut = kit.Of(Finish::CutOut);
  kit.Panel({0, -Width / 2, 0}, {Width, Width}, Backlit, Signs::Dial());
  const auto part = kit.Part(kit.NextName("clock"));
  ClockHands(kit, Ink.Glowing(Backlit.Glow), 2);
}

}  // namespace Zorvan::Studio
