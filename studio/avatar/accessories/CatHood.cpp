#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

// It hides the wearer's hair and brings a fringe of its own.
const Accessory hood("covering/kigurumi", "head_attach",
                     [](Tailor& t) {
                       Helmet(t, 0xb9bfd4, Cream);
                       CatEars(t, 0xb9bfd4, 0xffb3c0, .025);
                       Hairdo(t).Fringe({.End = 78, .Sides = 100});
                     },
                     {0x8a5238});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
