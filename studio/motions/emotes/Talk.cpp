#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// Goes with a typed or spoken phrase, and lasts as long as its balloon, which ends with it. The
// mouth is left to the lip sync.
const Emote talk("talk", [] {
  const auto offering = [](float far) {
    return Reach{{.2f + far, .82f + far / 2, .18}, {.5f + far * 5, .15, 1}, {-.3, 1, 0}, Open};
  };
  const Pose one = Standing().Right(offering(.06)).Look({-3, 4, 6});
  return Take()
      .To(.4, one)
      .Poster()
      .To(.35, one.Right(offering(0)).Look({5, 0, 2}))
      .To(.45, one.Arms(offering(.07)).Look({-3, -3, -5}))
      .To(.4, one.Arms(offering(.02)).Look({5, 0, -2}))
      .To(.45, one)
      .Swing(2, .4, one.Right(offering(0)).Look({5, 0, 2}), one)
      .Rest(.55)
      .Blink(1)
      .Blink(3);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
