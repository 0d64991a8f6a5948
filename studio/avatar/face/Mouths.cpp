/*
 * Offers closed mouths painted as strokes and open ones built from a width, a depth and a share of
 * teeth. Opened wraps the numbers into a description, and Open turns them into an outline when the
 * part is made.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Calm(Decal& decal) {
  decal.Stroke(Bezier({{-.5, -.12}, {-.2, -.24}, {.2, -.24}, {.5, -.12}}), .15, LipLine);
}

void Cat(Decal& decal) {
  decal.Pair([&] {
    decal.Stroke(Bezier({{0, .05}, {.2, -.4}, {.8, -.4}, {.9, .1}}), .14, LipLine);
  });
}

void Smirk(Decal& decal) {
  // The white goes down first, so that the outline and then the lip cover its edges.
  decal.Fill({{.2, -.22}, {.62, -.08}, {.48, -.58}}, 0xffffff);
  decal.Stroke({{.2, -.22}, {.48, -.58}, {.62, -.08}}, .07, LipLine);
  decal.Stroke(Bezier({{-.7, -.08}, {-.3, -.36}, {.5, -.3}, {.9, .2}}), .15, LipLine);
}

void Open(Decal& decal, float width, float depth, float teeth) {
  // The lower handles sit at .8 of the width, so the mouth narrows downwards: the grin has corners
  // at 1.15 and handles at .92.
  const float w = width;
  PaintOpenMouth(decal,
                 Bezier({{-w, .25},
                         {-.3, .1},
                         {.3, .1},
                         {w, .25},
                         {w * .8f, -depth},
                         {-w * .8f, -depth},
                         {-w, .25}}),
                 .15, -depth * .7f, teeth);
}

Tailor::Description Opened(float width, float depth, float teeth) {
  return [=](Tailor& t) {
    // Copies the numbers, since Opened has returned by the time this runs.
    const auto paint = [=](Decal& decal) { Open(decal, width, depth, teeth); };
    Mouth(t, paint, true);
  };
}

const Part parts[] = {
    {"mouth/ch004_smile", [](Tailor& t) { Mouth(t, PaintSmile); }},
    {"mouth/calm", [](Tailor& t) { Mouth(t, Calm); }},
    {"mouth/cat", [](Tailor& t) { Mouth(t, Cat); }},
    {"mouth/smirk", [](Tailor& t) { Mouth(t, Smirk); }},
    {"mouth/cheerful", Opened(.82, 1.25, .2)},
    {"mouth/grin", Opened(1.15, .95, .5)},
};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
