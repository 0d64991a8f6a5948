/*
 * Registers a ponytail: the back hair is tucked in short, and a separate tail hangs from a tie.
 * The tail's first point, at z -.2, lies inside the tie around -.218, which hides its root.
 */
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("ponytail", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({.End = 78, .Sides = 130, .Sweep = -11});
  hair.Back({.End = 122, .Tuck = .5}, 88);
  hair.Tie(t.Blob({0, .005, -.218}, {.05, .045, .036}, t.Trim));
  hair.Tail({{0, 0, -.2},
             {0, .035, -.3},
             {0, -.065, -.35},
             {0, -.19, -.3},
             {0, -.3, -.28},
             {0, -.37, -.33}},
            .064, Vector3::Right());
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
