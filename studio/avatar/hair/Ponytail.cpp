#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("ponytail", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({.End = 78, .Sides = 130, .Sweep = -11});
  hair.Back({.End = 122, .Tuck = .5}, 88);
  hair.Tie(t.Blob({0, .025, -.218}, {.05, .045, .036}, t.Trim));
  hair.Tail({{0, .02, -.2},
             {0, .06, -.3},
             {0, -.05, -.35},
             {0, -.18, -.29},
             {0, -.3, -.27},
             {0, -.38, -.32}},
            .064, Vector3::Right());
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
