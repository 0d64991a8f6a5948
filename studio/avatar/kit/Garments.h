#pragma once

// The cuts that clothes are made of. They are sized to be worn together: socks fit inside trousers,
// trousers inside boots, and every top hangs over every waist.

#include "studio/avatar/kit/Tailor.h"

namespace Zorvan::Studio::Tailoring {

// Begins a piece with a picture that is wrapped round the body between two heights. Across it x is
// 0 in front and 0.35 at the back; sleeves show the strip at 0.37, legs the area from 0.4 to 0.7
// with their outer seam at 0.475 and their front at 0.55.
Decal& Garment(Tailor& t, const std::string& name, float bottom, float top);

struct BodiceCut {
  float Ease = 0;  // 0.012 is loose
  float Hem = .66;
  bool IsTuckedIn = false;
};
void Bodice(Tailor& t, Paint paint, BodiceCut cut = {});
void Waistband(Tailor& t, Paint paint);
void CrewNeck(Tailor& t, Paint paint, float thickness = .01);
void ShirtCollar(Tailor& t, Paint paint);
void Hood(Tailor& t, Paint paint);
// All round the head, but for the face.
void Helmet(Tailor& t, Paint paint, Paint rim);
void CatEars(Tailor& t, Paint fur, Paint inside, float lift = 0);
void Bow(Tailor& t, Vector3 knot, float size, Paint paint);

enum class Sleeve { Short, Puffed, Long, Wide };
void Sleeves(Tailor& t, Sleeve cut, Paint paint, Paint cuff);

struct TrouserCut {
  float Hem = .15;
  float Ease = 0;
};
void Trousers(Tailor& t, Paint paint, Paint cuff, TrouserCut cut = {});
void PaintSeams(Decal& decal, Paint thread);

struct SkirtCut {
  float Hem = .44;
  float Flare = 0;
  int Pleats = 0;
};
void Skirt(Tailor& t, Paint paint, SkirtCut cut = {});
void PaintPleats(Decal& decal, Paint paint, int pleats);

void Socks(Tailor& t, Paint paint, float top);

// Begins shoes with a picture of the right one from above: the ankle at 0, the toes at 0.135.
Decal& Footwear(Tailor& t);
// These model the right one.
void Shoe(Tailor& t, Paint upper, Paint sole, float soleHeight = .028,
          const Decal* print = nullptr);
void BootShaft(Tailor& t, Paint paint, Paint rim, float top);

}  // namespace Zorvan::Studio::Tailoring
