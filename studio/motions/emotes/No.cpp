/*
 * Crosses the arms before the chest and shakes the head three times, with the eyes squeezed shut.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// The forearms make a cross, and the head shakes.
const Emote no("no", [] {
  // The right hand is .05 further ahead than the left, so the forearms don't run through each
  // other.
  const Pose crossed =
      Standing()
          .Bend({-4, 0, 0})
          .Right({{-.035, .945, .215}, {-1, 1, 0}, {-.5, -.5, -1}, Flat, {1, -1, .8}})
          .Left({{-.035, .945, .165}, {-1, 1, 0}, {-.5, -.5, -1}, Flat, {1, -1, .6}})
          .Face({.Squeeze = 1, .Angry = 1});
  // Bend sets all three angles, so the -4 has to be given again.
  const Pose right = crossed.Look({0, 22, 0}).Bend({-4, 5, 0});
  const Pose left = crossed.Look({0, -22, 0}).Bend({-4, -5, 0});
  return Take()
      .To(.35, crossed)
      .Poster()
      .Event("PlaySe:No")
      .Swing(3, .19, right, left)
      .To(.15, crossed)
      .Rest(.45);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
