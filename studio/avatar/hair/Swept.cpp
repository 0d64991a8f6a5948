/*
 * Registers a side-swept style that builds its front from single locks instead of a fringe.
 */
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("swept", [](Tailor& t) {
  Hairdo hair(t);
  hair.Back({.End = 122, .Tuck = .42, .Flick = .016});
  // The first angles span 26.4 and the second ones 66, so the locks fan out from a side parting.
  for (const float a : {-16, 8, 30, 50}) hair.Lock(a * .4f - 85, a, .04, {83 + a * .25f, .3, .012});
  hair.Lock(-50, -46, .034, {90});
  hair.Lock(-75, -66, .036, {112});
  hair.Lock(20, 68, .044, {114});
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
