#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// What the people of the city do all day; each goes round for as long as they like.

// With a broom in the right hand.
const Motion sweep("sweep", [] {
  const auto stroke = [](float side) {
    return Standing()
        .Move({side * .02f, -.035, 0})
        .Bend({12, side * 16, 0})
        .Look({12, side * 8, 0})
        .Right({{.12f + side * .05f, .78, .22}, {.2f * side, .35, 1}, In, Holding})
        .Left({{-.03f - side * .06f, .96, .2}, {-.8, .1, .6}, {-.6, 0, -.8}, Holding})
        .Feet({{.03, 0, 0}, {0, 10, 0}});
  };
  return Take(stroke(1)).To(.55, stroke(-1)).Hold(.1).Loop(.7).Blink(.5);
});

// From a basket on the left arm, up to somebody on a wall.
const Motion feed("feed", [] {
  const auto carrying = [](Pose pose) {
    return pose.Left({{.2, .82, .14}, {.2, 0, 1}, {-1, 0, .25}, Holding});
  };
  const Pose look = carrying(Standing().Look({-24, 0, 0}).Face(Glad));
  const Pose take =
      carrying(Standing().Bend({8, -16, 0}).Look({14, -18, 0}).Right({{.02, .84, .2}, Down, In}));
  const Pose swing = carrying(
      Standing().Bend({-8, 12, 0}).Look({-26, 0, 0}).Right({{.32, .74, -.06}, Down, Forward}));
  const Pose toss = carrying(Standing()
                                 .Bend({-4, -8, 0})
                                 .Look({-30, 0, 0})
                                 .Right({{.16, 1.36, .22}, {0, 1, .5}, Forward, Open})
                                 .Face(Beaming));
  return Take(look).Hold(1.4).To(.5, take).Hold(.25).To(.35, swing).To(.22, toss).Hold(.5).Loop(.7);
});

const Motion water("water", [] {
  const auto pouring = [](float side) {
    return Standing()
        .Bend({11, side * 14, 0})
        .Look({14, side * 6, 0})
        .Right({{.2f + side * .06f, .88, .27}, {side * .3f, -.35, 1}, {-1, 0, 0}, Holding})
        .Left(OnHip);
  };
  return Take(pouring(.5)).To(1.3, pouring(-1)).Hold(.3).Loop(1.5).Blink(1);
});

// Calls those who pass by to a stall.
const Motion call("call", [] {
  const Pose shout = Standing()
                         .Bend({4, 0, 0})
                         .Look({-8, 10, 0})
                         .Left({{.1, 1.06, .2}, {-.5, .9, .2}, {-1, 0, .4}, Flat})
                         .Face(Beaming);
  const auto beckon = [&](float high) {
    return shout.Right({{.3, .98f + high, .26}, {.1, .5f - high * 6, 1}, Down, Open});
  };
  const Pose rest = Standing().Look({0, -12, 0}).Face(Content);
  return Take(rest)
      .Hold(2.2)
      .To(.4, beckon(.1))
      .Swing(3, .26, beckon(-.02), beckon(.1))
      .Loop(.6)
      .Blink(1);
});

// Looks far away, with a hand over the eyes.
const Motion gaze("gaze", [] {
  const auto looking = [](float side) {
    return Standing()
        .Bend({-3, side * 6, 0})
        .Look({-14, side * 26, 0})
        .Right({{.22, 1.2, .17}, {-1, .4, .1}, Down, Flat, {1, -.2, 0}})
        .Left(OnHip);
  };
  return Take(looking(-1)).Hold(1.2).To(1.6, looking(1)).Hold(1.2).Loop(1.6).Blink(.8).Blink(4);
});

// To a slow song, with a light stick held high.
const Motion sway("sway", [] {
  const auto leaning = [](float side) {
    return Standing()
        .Move({side * .035f, -.01, 0})
        .Bend({0, 0, side * -6})
        .Look({-8, 0, side * -7})
        .Right({{.27f + side * .07f, 1.15, .14}, {.2, .25, 1}, {-1, side * .45f, .1}, Holding})
        .Left({{.14, .86, .17}, {-.2, 1, .4}, In, Fist})
        .Face(Glad);
  };
  return Take(leaning(-1)).To(.8, leaning(1)).Loop(.8);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
