/*
 * Makes looping dances for one dancer out of a few poses set on beats. A dance gives its first
 * pose to Count, adds further ones with On, and closes the circle with Around, which returns the
 * finished take. Count passes each pose through Equipped, so the dances themselves are written for
 * free hands and one side of the stage. The beats given to On and Around must add up to eight
 * within a dance, or it would drift against the others.
 */
#include "studio/shows/Dance.h"

namespace Zorvan::Studio::Acting {

namespace {

// Mirrors first and places the hand afterwards. So the microphone stays in the right hand and the
// lantern in the left for mirrored dancers too; the other way round they would change hands.
Pose Equipped(Pose pose, const Dancer& dancer) {
  if (dancer.IsMirrored) pose = pose.Mirrored();
  if (dancer.Holding == Holds::Microphone) {
    // This takes the place of whatever the right arm does in the dance, so the pointing in Burst,
    // for one, is not seen on a singer unless it is the mirrored one, done with the left.
    return pose.Right(
        {{.088, .868f, .236}, {-1, .08, .12}, {0, -.55, -.8}, Holding, {.75, -1, .1}});
  }
  // High up, and so far out that it hides the face from no side of the stage.
  if (dancer.Holding == Holds::Lantern) {
    return pose.Left({{.33, 1.12, .05}, {.25, .1, 1}, {-1, 0, .25}, Holding});
  }
  return pose;
}

// Poses by their beats.
class Count {
 public:
  // The first pose is the one at time zero and also the one that the loop returns to.
  Count(const Dancer& dancer, const Pose& first)
      : _dancer(dancer), _take(Equipped(first, dancer)) {}

  // The beats count from the pose before, not from the start. With a Beat of .5 s, On(.5f) reaches
  // its pose after .25 s.
  Count& On(float beats, const Pose& pose) {
    _take.To(beats * _dancer.Beat, Equipped(pose, _dancer));
    return *this;
  }
  // Takes this many beats to get from the last pose back to the first. Without it the circle would
  // lack its last stretch, so it must be counted in the eight.
  Take Around(float beats) { return _take.Loop(beats * _dancer.Beat); }

 private:
  // Kept as a reference: a Count must not outlive the dancer, and is used up within one expression
  // here.
  const Dancer& _dancer;
  Take _take;
};

// The head gives back 5 of the 7 that the trunk bends, so the face stays turned to the hall.
Pose Low(float depth = .05f) {
  return Standing().Move({0, -depth, 0}).Bend({7, 0, 0}).Look({-5, 0, 0}).Face(Glad);
}

// Waiting for the song in a pose, breathing.
Take Ready(const Dancer& dancer) {
  const Pose still = Standing()
                         .Turn({0, 14, 0})
                         .Bend({4, 0, 0})
                         .Look({16, -6, 0})
                         .Left(OnHip)
                         .RightFoot({{.05, 0, .05}, {0, 16, 0}})
                         .Face({.Blink = 1, .Smile = .5});
  // One slow breath: four beats down by 8 mm and four back.
  return Count(dancer, still).On(4, still.Move({0, -.008, 0}).Bend({2, 0, 0})).Around(4);
}

// From side to side with a bounce in each step.
Take Groove(const Dancer& dancer) {
  const Reach swung{{.2, .82, .19}, {0, .5, 1}, In, Fist};
  const Reach back{{.25, .7, -.07}, {.2, -.6, -.5}, In, Fist, {.6, 0, -1}};
  // Shallower than Low's usual .05, as this bounce comes on each beat.
  const Pose dip = Low(.04f);
  const Pose step = Standing()
                        .Move({.05, -.012, 0})
                        .Turn({0, -9, 3})
                        .Bend({3, -6, -4})
                        .Look({-4, 9, 4})
                        .Right(back)
                        .Left(swung)
                        .LeftFoot({{.03, .06, .02}, {22, 0, 0}})
                        .Face(Bright);
  // The dips fall on the whole beats and the steps between them, changing sides each time. At 3.5
  // and 7.5 a hand goes up, first the left, then the right. These reaches are set after Mirrored,
  // which would otherwise move them to the other arm.
  return Count(dancer, dip)
      .On(.5f, step)
      .On(.5f, dip)
      .On(.5f, step.Mirrored())
      .On(.5f, dip)
      .On(.5f, step)
      .On(.5f, dip)
      .On(.5f, step.Mirrored().Left({{.33, 1.1, .1}, {.3, 1, 0}, Forward, Open}))
      .On(.5f, dip)
      .On(.5f, step)
      .On(.5f, dip)
      .On(.5f, step.Mirrored())
      .On(.5f, dip)
      .On(.5f, step)
      .On(.5f, dip)
      .On(.5f, step.Mirrored().Right({{.3, 1.16, .08}, {0, 1, 0}, Forward, Open}))
      .Around(.5f);
}

// Both arms draw wide circles, one side after the other.
Take Wind(const Dancer& dancer) {
  const Pose aside = Standing()
                         .Move({.04, -.03, 0})
                         .Turn({0, 12, 0})
                         .Bend({2, 10, -6})
                         .Look({-8, 8, -5})
                         .Right({{.4, .98, .1}, {1, .4, 0}, Down, Flat})
                         .Left({{.02, 1, .24}, {-.8, .6, 0}, Forward, Flat, {1, -1, .6}})
                         .LeftFoot({{.08, 0, 0}, {0, 14, 0}})
                         .Face(Content);
  const Pose above = Standing()
                         .Move({0, .008, 0})
                         .Bend({-4, 0, 0})
                         .Look({-12, 0, 0})
                         .Arms({{.15, 1.27, .05}, {-.3, 1, 0}, Forward, Open})
                         .Feet({{.01, .03, .01}, {16, 8, 0}})
                         .Face(Beaming);
  const Pose below = Low(.055f).Arms({{.2, .72, .2}, {-.5, -.2, 1}, Up, Open});
  // From below at 0 the arms pass one side to above at 2, and come back down by the other side at
  // 4. The second half takes the same path in reverse, ending with `aside` at 7.
  return Count(dancer, below)
      .On(1, aside)
      .On(1, above)
      .On(1, aside.Mirrored())
      .On(1, below)
      .On(1, aside.Mirrored())
      .On(1, above)
      .On(1, aside)
      .Around(1);
}

// The chorus: jumps with a fist in the air, then a point into the crowd.
Take Burst(const Dancer& dancer) {
  // Deeper than in the other dances, to gather force for the leap.
  const Pose crouch = Low(.085f).Arms({{.17, .86, .19}, {-.2, 1, .4}, In, Fist});
  // The feet have heights of their own, .12 and .09, so that they leave the floor along with the
  // body and the legs stay bent.
  const Pose leap = Standing()
                        .Move({0, .07, 0})
                        .Bend({-5, 0, 4})
                        .Look({-9, 0, 5})
                        .Right({{.26, 1.24, .08}, {.1, 1, .1}, In, Fist})
                        .Left({{.3, .8, .02}, {1, -.2, 0}, Down, Open, {0, -.3, -1}})
                        .RightFoot({{.03, .12, -.08}, {48, 6, 0}})
                        .LeftFoot({{.02, .09, .02}, {30, 4, 0}})
                        .Face(Beaming);
  const Pose point = Standing()
                         .Move({.03, -.03, 0})
                         .Turn({0, -12, 0})
                         .Bend({5, -10, -3})
                         .Look({-3, 10, 5})
                         .Right({{.18, 1, .33}, {.1, .15, 1}, In, Pointing})
                         .Left(OnHip)
                         .LeftFoot({{.1, 0, -.03}, {0, 20, 0}})
                         .Face({.Wink = 1, .Laugh = .8});
  // Giving the same pose twice holds it: the point is reached at 3.4 and kept until 4, its mirror
  // image from 6.9 to 7.5. Each pair takes one beat in all. The second half begins with the
  // mirrored leap, so both sides get their turn.
  return Count(dancer, crouch)
      .On(.5f, leap)
      .On(.5f, crouch)
      .On(.5f, leap.Mirrored())
      .On(.5f, crouch)
      .On(.5f, leap)
      .On(.5f, crouch)
      .On(.4f, point)
      .On(.6f, point)
      .On(.5f, crouch)
      .On(.5f, leap.Mirrored())
      .On(.5f, crouch)
      .On(.5f, leap)
      .On(.5f, crouch)
      .On(.4f, point.Mirrored())
      .On(.6f, point.Mirrored())
      .Around(.5f);
}

// Claps over the head, for the crowd to join in.
Take Clapping(const Dancer& dancer) {
  // Leans to one side, and its mirror image to the other, so the body rocks between the claps.
  const Pose apart = Standing()
                         .Move({.02, -.02, 0})
                         .Bend({0, 0, 3})
                         .Look({-6, 0, 4})
                         .Arms({{.24, 1.2, .06}, {0, 1, 0}, In, Open})
                         .RightFoot({{.01, .04, .01}, {18, 0, 0}})
                         .Face(Beaming);
  // The same on both sides, so it needs no mirrored version. The hands stop .03 from the middle,
  // which leaves room for the palms.
  const Pose together = Standing()
                            .Move({0, -.035, 0})
                            .Look({-8, 0, 0})
                            .Arms({{.03, 1.26, .07}, {0, 1, 0}, In, Flat})
                            .Face(Beaming);
  // The hands meet at beats 1, 3, 5 and 7, and are apart at 0, 2, 4 and 6.
  return Count(dancer, apart)
      .On(1, together)
      .On(1, apart.Mirrored())
      .On(1, together)
      .On(1, apart)
      .On(1, together)
      .On(1, apart.Mirrored())
      .On(1, together)
      .Around(1);
}

// Slow, with a wave to the last row.
Take Sway(const Dancer& dancer) {
  const Pose aside = Standing()
                         .Move({.045, -.01, 0})
                         .Turn({0, -5, 3})
                         .Bend({0, -4, -6})
                         .Look({-6, 5, -6})
                         .Right({{.3, 1.17, .07}, {.45, 1, 0}, Forward, Open})
                         .Left({{.2, .8, .15}, {.3, .3, 1}, Up, Open})
                         .Face(Content);
  // Mirroring alone would pass the wave to the left hand. Both arms are set anew, so the right one
  // keeps waving, tilting from .45 outwards to .35 inwards.
  const Pose back = aside.Mirrored()
                        .Right({{.2, 1.2, .08}, {-.35, 1, 0}, Forward, Open})
                        .Left({{.16, .84, .18}, {-.2, .4, 1}, Up, Open})
                        .Face(Glad);
  return Count(dancer, aside).On(2, back).On(2, aside).On(2, back).Around(2);
}

// The last picture, held with heaving shoulders.
Take Finale(const Dancer& dancer) {
  const Pose proud = Standing()
                         .Move({.02, -.015, 0})
                         .Turn({0, -10, 0})
                         .Bend({-3, -6, 4})
                         .Look({-11, 8, 6})
                         .Right({{.3, 1.22, .06}, {.3, 1, 0}, Forward, Open})
                         .Left(OnHip)
                         .LeftFoot({{.09, 0, .02}, {0, 18, 0}})
                         .Face(Beaming);
  // Two breaths of four beats each: the body sinks from -.015 to -.022 while the trunk's bend goes
  // from -3 to 1, and then both return.
  return Count(dancer, proud)
      .On(2, proud.Bend({1, -6, 4}).Move({.02, -.022, 0}))
      .On(2, proud)
      .On(2, proud.Bend({1, -6, 4}).Move({.02, -.022, 0}))
      .Around(2);
}

}  // namespace

// Holds functions, not takes: a take depends on the dancer's tempo, prop and side, so the caller
// makes one for each combination it needs.
const std::vector<Dance>& Dances() {
  static const std::vector<Dance> dances{{"ready", Ready},  {"groove", Groove}, {"wind", Wind},
                                         {"burst", Burst},  {"clap", Clapping}, {"sway", Sway},
                                         {"finale", Finale}};
  return dances;
}

}  // namespace Zorvan::Studio::Acting
