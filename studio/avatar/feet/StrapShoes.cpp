/*
 * Makes strap shoes whose opening, strap and buckle are all painted on a shared decal. Their order
 * matters: the strap crosses the cream opening, and the gold buckle lies on the strap.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void StrapShoes(Tailor& t) {
  Decal& decal = Footwear(t);
  decal.Fill(Oval({0, .062}, {.036, .042}), Cream);
  decal.Stroke({{-.06, .066}, {.06, .066}}, .013, t.Main);
  decal.Fill(Oval({.026, .066}, {.007, .006}), Gold);
  t.Pair([&] { Shoe(t, t.Main, t.Main.Darker(.7), .016, &decal); });
}

const Part parts[] = {{"shoes/strap_brown", StrapShoes, {0x6a4438}},
                      {"shoes/strap_pink", StrapShoes, {0xf58fb0}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
