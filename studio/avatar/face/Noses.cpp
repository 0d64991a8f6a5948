/*
 * Offers three noses painted as decals and handed to Nose. They add only shading, such as a faded
 * line or a blush with a pale highlight; the relief itself belongs to the head.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Straight(Decal& decal) {
  decal.Stroke(Bezier({{-.002, .014}, {-.003, .006}, {-.008, -.002}, {-.001, -.005}}), .002,
               LipLine.Faded(.5));
}

void Button(Decal& decal) {
  decal.Blush({}, {.016, .012}, Paint(0xff5a68).Faded(.6));
  decal.Fill(Oval({.003, .003}, {.003, .002}), Paint().Faded(.85));
}

const Part parts[] = {
    {"nose/ch004_small", [](Tailor& t) { Nose(t, PaintSmallNose); }},
    {"nose/straight", [](Tailor& t) { Nose(t, Straight); }},
    {"nose/button", [](Tailor& t) { Nose(t, Button); }},
};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
