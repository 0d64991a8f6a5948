#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("twintails", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({});
  hair.Back({.End = 122, .Tuck = .5}, 88);
  t.Pair([&] {
    hair.Tie(t.Ball({.205, .045, -.08}, .04, t.Trim, 10));
    hair.Tail({{.185, .035, -.085},
               {.275, .07, -.11},
               {.315, -.045, -.13},
               {.265, -.19, -.14},
               {.27, -.31, -.135},
               {.32, -.38, -.12}},
              .056);
  });
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
