/*
 * Registers a bob, whose fringe sides and back end at the same 136, so the hem runs level.
 */
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("bob", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({.Sides = 136});
  hair.Back({.End = 136, .Tuck = .12}, 80);
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
