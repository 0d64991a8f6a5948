#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// Breathes, shifts its weight from one leg to the other, and looks about.
const Motion idle("idle", [] {
  const Reach lifted{{.215, .652, .035}, {.4, -1, .15}, In, Loose, Hanging.Elbow};
  const Pose in = Standing().Bend({-2.5, 0, 0}).Arms(lifted);
  const auto leaning = [](const Pose& pose) {
    return pose.Move({.016, -.006, 0}).Turn({0, -2, 2.5}).Bend({pose.BackTurn.X, 2, -4});
  };
  return Take()
      .To(1.3, leaning(in).Look({0, 3, 4}))
      .To(1.4, leaning(Standing()).Look({2, 9, 5}))
      .To(1.3, in.Look({-2, 2, 0}))
      .To(1.4, leaning(Standing()).Mirrored().Look({1, -8, -4}))
      .To(1.3, leaning(in).Mirrored().Look({-1, -3, -3}))
      .Loop(1.3)
      .Blink(1)
      .Blink(4.1)
      .Blink(6.7)
      .Blink(7.05);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
