#pragma once

// The features are painted sheets just above the skin, so each fits every skin colour. A blend
// shape folds one sheet to nothing and unfolds another: that is how a painted eye can close.

#include "studio/avatar/kit/Tailor.h"

namespace Zorvan::Studio::Tailoring {

// In half eye widths.
struct EyeStyle {
  float Top = 1.17;    // how high the lid arches
  float Corner = .14;  // how high the outer corner is
  float Iris = 1;
  bool HasLashes = false;
  bool Sparkles = false;
};
void Eyes(Tailor& t, Paint iris, EyeStyle style = {});

struct BrowStyle {
  float Thickness = .14;
  float Tilt = 0;  // upwards at the outer end
  float Length = 1;
};
void Eyebrows(Tailor& t, BrowStyle style = {});

constexpr Paint LipLine = 0x66262e;
// `paint` draws the mouth at rest, from -1.3 to 1.3 across.
void Mouth(Tailor& t, const std::function<void(Decal&)>& paint, bool isOpen = false);
void PaintSmile(Decal& decal);
// Teeth and tongue within an outline that reaches from `top` to `bottom`.
void PaintOpenMouth(Decal& decal, const Path& outline, float top, float bottom, float teeth = .22);

// Marks that never move. `paint` draws in metres from the tip of the nose.
void Nose(Tailor& t, const std::function<void(Decal&)>& paint);
void PaintSmallNose(Decal& decal);
void Freckles(Tailor& t, const std::function<void(Decal&)>& paint);

// All of them, in their plainest form.
void PlainFace(Tailor& t, Paint iris);

}  // namespace Zorvan::Studio::Tailoring
