#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// The cleaning game: both hands are on the nozzle of a cleaner that is worn on the back.
Pose Ready(float crouch = .02f) {
  return Standing()
      .Move({0, -crouch, 0})
      .Bend({7, 10, 0})
      .Look({-5, -10, 0})
      .Right({{.14, .76, .13}, Forward, In, Holding})
      .Left({{.04, .79, .23}, {-.5, 0, 1}, In, Holding})
      .Feet({{.035, 0, 0}, {0, 12, 0}});
}

const Motion clean("clean", [] { return Take(Ready()).To(.6, Ready(.035)).Loop(.6); });

const Motion cleanRubbish("clean_rubbish", [] {
  const Pose low = Ready(.06).Turn({12, 0, 0}).Face(Bright);
  return Take(Ready()).Swing(2, .25, low.Bend({18, 28, 0}), low.Bend({18, -18, 0})).To(.3, Ready());
});

const Motion attack("attack", [] {
  const Pose thrust = Ready(.06).Move({0, -.06, .09}).Bend({18, -12, 0}).Look({-16, 12, 0});
  return Take(Ready())
      .To(.2, Ready().Move({0, -.03, -.05}).Bend({-8, 30, 0}).Face({.Angry = 1}))
      .To(.12, thrust.Right({{.1, .88, .29}, Forward, In, Holding}).Face({.Angry = 1}))
      .Hold(.3)
      .To(.3, Ready());
});

const Motion takeDamage("take_damage", [] {
  const Pose hit = Ready().Move({0, -.04, -.09}).Arms({{.33, 1, .1}, {}, Forward, Open});
  const Pose dizzy = Ready(.05).Arms(Hanging).Face({.Squeeze = 1, .Sad = 1});
  return Take(Ready())
      .To(.12, hit.Bend({-20, 0, 0}).Look({-14, 0, 0}).Face(Startled))
      .Swing(2, .25, dizzy.Bend({10, 0, 8}).Look({6, 0, 12}),
             dizzy.Bend({10, 0, -8}).Look({6, 0, -12}))
      .To(.3, Ready());
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
