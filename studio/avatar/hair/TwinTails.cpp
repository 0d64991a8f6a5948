/*
 * Registers twin tails: the back hair is tucked in short, and Pair makes a tie and a tail on both
 * sides. The tail's first point is .023 from the ball's centre, inside its radius of .04, so no
 * root shows.
 */
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("twintails", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({});
  hair.Back({.End = 122, .Tuck = .5}, 88);
  t.Pair([&] {
    hair.Tie(t.Ball({.205, .02, -.09}, .04, t.Trim, 10));
    hair.Tail({{.185, .01, -.095},
               {.275, .04, -.12},
               {.315, -.065, -.13},
               {.265, -.195, -.13},
               {.27, -.3, -.115},
               {.32, -.365, -.095}},
              .056);
  });
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
