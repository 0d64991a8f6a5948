/*
 * Defines how the avatar sits down, lies down, idles there and gets up again. The motions share a
 * chain of poses, from Lowering() to Seated() or by way of OnTheEdge() and LegsUp() to Lying(). A
 * start ends in the very pose in which its loop and its end begin, so a change to one of these
 * poses keeps the clips joined.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// The avatar stands on the floor with its back to the seat or the bed.
constexpr Reach OnLap{{.125, .735, .135}, {-.25, -.25, 1}, Down, Loose, {1, -.3, -.6}};
constexpr Reach Propping{{.22, .66, -.03}, {.6, -.4, .6}, Down, Open, {.4, 0, -1}};

Pose Lowering() {
  return Standing()
      .Move({0, -.09, -.15})
      .Turn({18, 0, 0})
      .Bend({12, 0, 0})
      .Arms(Propping)
      .Look({-12, 0, 0});
}

Pose Seated(float kick = 0) {
  // The foot hangs like a pendulum, and the square lifts it on either side. With a kick of .06 the
  // right foot is at .08 ahead, .103 high and tipped -3.6 degrees, the left at -.04, .093 and
  // 22.8.
  const auto dangling = [](float ahead) {
    return Step{{-.004, .09f + ahead * ahead * 2, ahead - .02f}, {14 - ahead * 220, 3, 0}};
  };
  return Standing()
      .Move({0, -.14, -.3})
      .Turn({-10, 0, 0})
      .Bend({12, 0, 0})
      .Arms(OnLap)
      .RightFoot(dangling(.02f + kick))
      .LeftFoot(dangling(.02f - kick));
}

const Motion sitStart("sit_start", [] { return Take().To(.4, Lowering()).To(.45, Seated()); });
const Motion sitEnd("sit_end", [] { return Take(Seated()).To(.35, Lowering()).Rest(.35); });
// The legs swing in turn and come to rest before the loop closes. It lasts 5.5 seconds, so both
// blinks fall within it.
const Motion sitLoop("sit_loop", [] {
  return Take(Seated())
      .To(.7, Seated(.06).Look({0, 4, 5}))
      .To(.8, Seated(-.06).Look({-2, 9, 6}))
      .To(.8, Seated(.06).Look({0, 2, 0}).Bend({9, 0, 0}))
      .To(.8, Seated(-.04).Look({0, -7, -5}))
      .To(1.2, Seated().Look({2, -4, -3}))
      .Loop(1.2)
      .Blink(1.9)
      .Blink(4.6);
});

Pose OnTheEdge() {
  return Seated().Move({0, -.11, -.36}).Arms(Propping).Feet({{0, .13, -.06}, {10, 0, 0}});
}

// From here on both legs go to the same side, which is why the left foot's sideways place and yaw
// have the opposite sign to the right's.
Pose LegsUp() {
  return OnTheEdge()
      .Move({0, -.1, -.52})
      .Turn({-38, 60, 0})
      .Bend({20, 0, 0})
      .Look({12, 0, 0})
      .RightFoot({{.3, .47, -.38}, {-25, 60, 0}})
      .LeftFoot({{-.36, .47, -.26}, {-25, -60, 0}});
}

// The body is turned by 90 degrees, and the feet by 96 and -84, 6 degrees to either side of that.
// A breath of 1 flattens the bend from 12 to 9 and lifts the hands by .006.
Pose Lying(float breath = 0) {
  return Standing()
      .Move({0, -.115, -.6})
      .Turn({-88, 90, 0})
      .Bend({12 - 3 * breath, 0, 0})
      .Look({12 + 2 * breath, -14, 0})
      .Arms({{.1, .78, .13f + .006f * breath}, {-1, -.2, .1}, Back, Loose, {1, -.3, -.2}})
      .RightFoot({{.485, .425, -.68}, {-62, 96, 0}})
      .LeftFoot({{-.62, .425, -.53}, {-62, -84, 0}})
      .Face(Calm);
}

const Motion lieStart("lie_start", [] {
  return Take().To(.4, Lowering()).To(.4, OnTheEdge()).To(.6, LegsUp()).To(.8, Lying());
});
// Breathing in takes 1.8 seconds and out 2.2.
const Motion lieLoop("lie_loop", [] { return Take(Lying()).To(1.8, Lying(1)).Loop(2.2); });
const Motion lieEnd("lie_end", [] {
  return Take(Lying()).To(.6, LegsUp()).To(.5, OnTheEdge()).To(.3, Lowering()).Rest(.35);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
