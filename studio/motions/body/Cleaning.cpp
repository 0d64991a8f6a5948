/*
 * Defines the motions of the cleaning game: an idle loop, two skills with the wand and a fall. The
 * skills take their beat from a list of wand keys: OnTheBeat() reaches one body pose at each key,
 * and the poses put the hands where the wand is at that key. Grip() adds events that fade the
 * hands' weight in and out, and further cues start sounds, effects and checks. All four motions
 * set out from Ready(), and the skills and the fall come back to it, so they can follow one
 * another.
 */
#include "engine/math/Math.h"
#include "studio/avatar/cleaners/Wand.h"
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

using Tailoring::WandKey;
using Tailoring::WithBothHandsOn;
using Tailoring::WithRightHandOn;

// The cleaning game. The cleaner is worn on the back; its wand comes out only for a skill, and
// until then the thumbs are behind the straps.
Pose Ready(float breath = 0) {
  // Breath runs from 0 to 1: the hips sink from -.012 to -.02, the back bends from 2 to 4 degrees
  // and the hands go down by .004.
  return Standing()
      .Move({0, -.012f - .008f * breath, 0})
      .Bend({2 + 2 * breath, 0, 0})
      .Look({-2, 0, 0})
      .Arms({{.135, .845f - .004f * breath, .115}, {-.55, .8, .1}, Back, Holding, {1, -.7, -.3}})
      .Feet({{.012, 0, 0}, {0, 8, 0}})
      .Face(Glad);
}

// Four stretches of .9 make 3.6 seconds, and both blinks fall within them. The head looks to one
// side on the first breath and to the other on the second.
const Motion clean("clean", [] {
  return Take(Ready())
      .To(.9, Ready(1).Look({-3, 7, 3}))
      .To(.9, Ready())
      .To(.9, Ready(1).Look({-3, -7, -3}))
      .Loop(.9)
      .Blink(1.2)
      .Blink(3.1);
});

// A pose for each moment at which the wand turns.
Take OnTheBeat(std::span<const WandKey> wand, const std::vector<Pose>& poses) {
  // Pose i is reached at key i + 1, since key 0 is the start. The wand therefore needs one key
  // more than there are poses, and the pose at place i must be made with wand[i + 1].
  Take take(Ready());
  for (size_t i = 0; i < poses.size(); ++i)
    take.To(wand[i + 1].Seconds - wand[i].Seconds, poses[i]);
  return take;
}

// The hands come to the wand and leave it without a jerk.
void Grip(Take& take, const std::string& hand, float from, float until) {
  // The weight rises in three steps within .12 seconds. With `from` = .08 it is .35 at .122, .7 at
  // .164 and 1 at .2; after `until` it falls to .65, .3 and 0 in the same rhythm.
  const std::string event = "Set" + hand + "HandWeight";
  for (const float share : {.35f, .7f, 1.f}) {
    take.Cue(from + share * .12f, event, share);
    take.Cue(until + share * .12f, event, 1 - share);
  }
}

const Motion cleanRubbish("clean_rubbish", [] {
  const auto wand = Tailoring::Inhaling();
  // The look goes against the body. At a sway of 1, Turn and Bend add up to 36 degrees sideways
  // and Look has -24; at -1 they make 12 and Look has -8.
  const auto low = [&](int key, float sway) {
    const Pose body = Standing()
                          .Move({sway * .02f, -.075, -.015})
                          .Turn({14, 8 + sway * 5, 0})
                          .Bend({12, 16 + sway * 7, sway * 3})
                          .Look({4, -16 - sway * 8, 0})
                          .RightFoot({{.04, 0, -.05}, {0, 24, 0}})
                          .LeftFoot({{.035, 0, .07}, {0, 4, 0}})
                          .Face(Bright);
    return WithBothHandsOn(wand[key].At, body);
  };
  const Pose full = Standing()
                        .Move({0, -.01, -.02})
                        .Bend({-7, 14, 0})
                        .Look({-8, -12, 6})
                        .Feet({{.03, 0, 0}, {0, 10, 0}})
                        .Face(Beaming);
  const Pose aside = Ready().Bend({6, 22, -4}).Look({4, 8, 0});
  // Nine poses take ten wand keys. Keys 1 and 8 have the right hand alone on the wand, the ones
  // between have both.
  Take take = OnTheBeat(
      wand, {WithRightHandOn(wand[1].At, aside), low(2, 0), low(3, 1), low(4, -1), low(5, 1),
             WithBothHandsOn(wand[6].At, full), WithBothHandsOn(wand[7].At, full),
             WithRightHandOn(wand[8].At, aside.Face(Content)), Ready()});
  // The right hand grips first and lets go last; the left one's weight is back at 0 by 1.24,
  // before the right begins to leave.
  Grip(take, "Right", .08, 1.3);
  Grip(take, "Left", .2, 1.12);
  // The check comes at .95, while the effect, on from .3 to 1, still runs.
  return take.Cue(.3, "PlayCleanRubbishSound")
      .Cue(.3, "PlayCleanRubbishFx", 1)
      .Cue(.95, "CheckCleanRubbish")
      .Cue(1, "PlayCleanRubbishFx", 0);
});

const Motion attack("attack", [] {
  const auto wand = Tailoring::FightingOff();
  // The aim, the sweep and the low pose build on this one, so the feet stay planted until the
  // thrust.
  const Pose stance = Standing()
                          .RightFoot({{.05, 0, -.09}, {0, 38, 0}})
                          .LeftFoot({{.03, 0, .09}, {0, 0, 0}})
                          .Face({.Smile = .6, .Angry = .6});
  const Pose aim = stance.Move({-.01, -.04, -.05})
                       .Turn({0, 14, 0})
                       .Bend({-6, 30, -5})
                       .Look({2, -38, 0})
                       .Left({{.1, .99, .29}, Forward, Down, Flat});
  const Pose sweep =
      stance.Move({0, -.03, 0}).Bend({3, 2, 0}).Left({{.27, .86, .12}, {}, Down, Open});
  // Mirrors the aim: there Turn and Bend make 44 degrees and Look -38, here they make -44 and 36.
  // The body swings across while the head keeps facing the same way.
  const Pose low = stance.Move({.01, -.08, .03})
                       .Turn({6, -16, 0})
                       .Bend({12, -28, 4})
                       .Look({-8, 36, 0})
                       .Left({{.34, .86, -.1}, {1, 0, -.4}, Down, Open});
  // Starts afresh from Standing(), as the feet change places: the right goes from -.09 to .17, the
  // left from .09 to -.13 with its heel up.
  const Pose thrust = Standing()
                          .RightFoot({{.02, 0, .17}, {0, 6, 0}})
                          .LeftFoot({{.05, .02, -.13}, {24, 34, 0}})
                          .Move({0, -.085, .05})
                          .Turn({4, -12, 0})
                          .Bend({5, -14, 0})
                          .Look({-6, 22, 8})
                          .Left({{.3, 1.03, -.1}, {.8, .7, -.2}, Forward, Open})
                          .Face(Winking);
  // Eight poses take nine keys. The thrust is held over keys 5 and 6, where only the head moves.
  Take take =
      OnTheBeat(wand, {WithRightHandOn(wand[1].At, Ready().Bend({2, 18, 0})),
                       WithRightHandOn(wand[2].At, aim), WithRightHandOn(wand[3].At, sweep),
                       WithRightHandOn(wand[4].At, low), WithRightHandOn(wand[5].At, thrust),
                       WithRightHandOn(wand[6].At, thrust.Look({-8, 22, 3})),
                       WithRightHandOn(wand[7].At, Ready().Bend({4, 18, 0})), Ready()});
  Grip(take, "Right", .06, 1.28);
  return take.Cue(.4, "PlayAttackZombieSound")
      .Cue(.66, "PlayAttackZombieFx", 1)
      .Cue(.8, "CheckAttackZombie")
      .Cue(1.2, "PlayAttackZombieFx", 0);
});

// Jumps with fright, sits down hard and sees stars.
const Motion takeDamage("take_damage", [] {
  const Pose jump = Standing()
                        .Move({0, .04, -.05})
                        .Turn({-8, 0, 0})
                        .Bend({-12, 0, 0})
                        .Look({-10, 0, 0})
                        .Arms({{.27, 1.16, .04}, {.4, 1, 0}, Forward, Open, {1, 0, -.4}})
                        .Feet({{.04, .09, 0}, {24, 10, 0}})
                        .Face(Startled);
  // `kick` throws the feet up on landing: .17 lifts them by .17, draws them in from .35 to .282
  // and tips them from -56 to -73 degrees.
  const auto sitting = [](float kick) {
    return Standing()
        .Move({0, -.54, -.15})
        .Turn({-30, 0, 0})
        .Bend({20, 0, 0})
        .Arms({{.24, .7, -.1}, {1, 0, -.2}, {0, -1, .3}, Open, {.3, 0, -1}})
        .Feet({{.06, kick, .35f - kick * .4f}, {-56 - kick * 100, 14, 0}});
  };
  // `round` counts quarter circles. Pitch and roll of the head go 9 and 0, 0 and 15, -9 and 0, 0
  // and -15, so round 4 is round 0 again and the circle closes.
  const auto dizzy = [&](float round) {
    return sitting(0)
        .Look({9 * std::cos(round * Math::Pi / 2), 0, 15 * std::sin(round * Math::Pi / 2)})
        .Bend({20, 0, 6 * std::sin(round * Math::Pi / 2)})
        .Face({.Squeeze = 1, .Surprise = .5});
  };
  // A halfway pose for getting up: the hips are at -.25, between -.54 on the floor and -.012 in
  // Ready().
  const Pose squat = Standing()
                         .Move({0, -.25, -.08})
                         .Turn({16, 0, 0})
                         .Bend({16, 0, 0})
                         .Look({-14, 0, 0})
                         .Arms({{.2, .8, .22}, {}, Down})
                         .Feet({{.04, 0, .05}, {0, 14, 0}})
                         .Face({.Sad = .5});
  // The steps add up to 1.5 seconds, .6 of them for the one dizzy circle.
  return Take(Ready())
      .To(.1, jump)
      .To(.2, sitting(.17).Face({.Squeeze = 1}))
      .To(.12, dizzy(0))
      .To(.15, dizzy(1))
      .To(.15, dizzy(2))
      .To(.15, dizzy(3))
      .To(.15, dizzy(4))
      .To(.24, squat)
      .To(.24, Ready());
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
