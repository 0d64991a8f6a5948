/*
 * Registers two long styles that share the same steps: the straight one has a blunt fringe and a
 * nearly plain back, the wavy one sweeps the fringe and adds a wave.
 */
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle straight("long", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({.End = 78, .Sides = 148, .IsBlunt = true});
  hair.Back({.End = 176, .Tuck = .005, .Flick = .015});
  hair.CastShadow();
});

const Hairstyle wavy("wavy", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({.End = 77, .Sides = 150, .Sweep = -13});
  hair.Back({.End = 172, .Tuck = -.03, .Flick = .04, .Wave = .022});
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
