#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("twintails", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({});
  hair.Back({.End = 122, .Tuck = .5}, 88);
  t.Pair([&] {
    t.Ball({.2, .065, -.08}, .04, t.Trim, 10);
    hair.Tail({{.18, .055, -.085}, {.27, .095, -.11}, {.31, -.03, -.13}, {.265, -.19, -.14},
               {.27, -.31, -.135}, {.32, -.38, -.12}}, .056);
  });
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
