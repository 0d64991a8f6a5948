#include "studio/avatar/cleaners/Cleaner.h"
#include "studio/avatar/cleaners/Wand.h"

namespace Zorvan::Studio::Tailoring {
namespace {

constexpr float Middle = .755f, Behind = -.185f;

// What all have: straps over the shoulders, a plate on the back and the collar of the hose.
void Harness(Tailor& t, Paint strap, Paint plate) {
  t.Blob({0, Middle, -.125}, {.085, .105, .022}, plate, 12, .6);
  t.Pair([&] {
    t.Hoop({.082, .89, -.005}, {-.008, .125, 0}, {0, 0, .104}, {.006, .014}, strap);
    t.Cord({{.076, .96, -.092}, {.072, .9, -.114}, {.066, .82, -.128}}, .011, strap);
  });
  t.Cord({{.045, .695, -.18}, HoseOutlet}, .024, plate);
}

// A tube with a grip below it; the mouth is left to each wand.
void Handle(Tailor& t, Paint tube, Paint grip) {
  t.Cord({{0, 0, WandTail}, {0, 0, .19}}, .015, tube);
  t.Cord({{0, 0, WandTail}, {0, 0, WandTail + .03f}}, .021, grip);
  t.Cord({{0, -.01, .01}, {0, -.065, -.008}}, .013, grip);
  t.Cord({{0, 0, .11}, {0, 0, .165}}, .021, grip);
}

// A horn that opens towards the mouth; seen from the front it is dark inside.
void Horn(Tailor& t, float radius, Paint outside, Paint inside, float flat = 1) {
  const auto ring = [&](float z, float r) { return Ring{{0, 0, z}, r, r * flat}; };
  const Shape shape{12, 1, {}, 1, [](Vector3) { return Vector3::Up(); }};
  t.Loft({ring(.17, .015), ring(.2, .02), ring(.235, radius * .75f), ring(WandMouth, radius)},
         outside, shape);
  t.Loft({ring(WandMouth, radius), ring(.235, radius * .7f), ring(.21, .0)}, inside, shape);
}

const Cleaner street("VaccumCleaner01",
                     {.Pack =
                          [](Tailor& t) {
                            constexpr Paint mint = 0x5cc8b4, deep = 0x2f8f86;
                            Harness(t, 0x35607c, 0x35607c);
                            t.Blob({0, Middle, Behind}, {.092, .115, .068}, mint, 16, .75);
                            t.Blob({0, Middle + .075f, Behind}, {.096, .045, .072}, Cream, 16, .7);
                            t.Blob({0, Middle - .085f, Behind}, {.094, .03, .07}, deep, 16, .7);
                            // Its window shows how much it has eaten.
                            t.Blob({0, Middle - .008f, Behind - .062f}, {.044, .044, .014}, Cream,
                                   14);
                            t.Blob({0, Middle - .008f, Behind - .07f}, {.033, .033, .013},
                                   Paint(0x9fe8ff, .55f), 12);
                            t.Pair([&] { t.Ball({.04, Middle + .085f, Behind - .066f}, .008, Gold); });
                          },
                      .Wand =
                          [](Tailor& t) {
                            Handle(t, Cream, 0x35607c);
                            Horn(t, .052, 0x5cc8b4, 0x203848, .5);
                          },
                      .Hose = 0x8fa8b8,
                      .Ribs = 0x5f7a90,
                      .Sparks = "picture=sparkle isAdditive=true startColor=#a0fff0,#ffffff"});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
