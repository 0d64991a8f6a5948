/*
 * Paints a toe patch and laces on one decal, then shares it between both shoes; the colours come
 * from the parts table.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Sneakers(Tailor& t) {
  Decal& decal = Footwear(t);
  decal.Fill(Oval({0, .145}, {.06, .04}), Cream);
  // Laces widen with their distance: z / 11 gives about .005 at .054 and .008 at .088.
  for (const float z : {.054, .07, .088}) decal.Stroke({{-.02, z}, {.02, z}}, z / 11, Cream);
  t.Pair([&] { Shoe(t, t.Main, Cream, .028, &decal); });
}

const Part parts[] = {{"shoes/ch004_sneakers", Sneakers, {0xe8504f}},
                      {"shoes/sneakers_blue", Sneakers, {0x37a5d8}},
                      {"shoes/sneakers_black", Sneakers, {0x474659}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
