// How the sleepers of the Halloween street move: all share one file, Ingame/Zombie/Motions.glb.
#include "engine/model/Glb.h"
#include "engine/model/ModelData.h"
#include "studio/frame/Work.h"
#include "studio/motions/kit/Gait.h"
#include "studio/motions/kit/Take.h"

namespace Zorvan::Studio::Acting {
namespace {

// Both keep Blink at 1 and differ only in Surprise, .3 for the doze and 1 for the yawn.
constexpr Expression Dozing{.Blink = 1, .Surprise = .3f}, Yawning{.Blink = 1, .Surprise = 1};

// The pose at which clips are joined: Idle, WindUp and WakeUp begin from it and Flop ends in it. A
// change here moves the start or end of all of these.
Pose Slumped() {
  return Standing().Move({0, -.012, -.01}).Bend({11, 0, 0}).Look({14, 0, 5}).Face(Dozing);
}

// Hands ahead, as one feels one's way to the kitchen.
Reach Groping(float up, float side) {
  // up and side are offsets from a hand at x .13 and y .93. Shuffle hangs the left hand .05 lower
  // and moves it against the right one: with swing at 1 the hands are .95 and .86 high, with swing
  // at -1 they are .91 and .90.
  return {{.13f + side, .93f + up, .3f}, {0, -.5f, 1}, Down, Loose, {1, -.6, 0}};
}

// At first a yawn, then the head sinks in two nods, and is up again with a start.
Take Idle() {
  const Pose slumped = Slumped();
  const Pose yawn = Standing()
                        .Bend({-9, 0, 0})
                        .Look({-16, 0, 0})
                        .Right({{.3, 1.2, -.02}, {.3, 1, 0}, Forward, Fist})
                        .Left({{.13, 1.0, .24}, {-.7, .7, .1}, Back, Flat})
                        .Face(Yawning);
  // Each key is a changed copy; slumped and yawn are const and keep their own values. The lift
  // between the two nods sets no Face and so keeps Dozing, while the nods themselves are Calm. The
  // .18 is the shortest time in the take, which makes the start sudden.
  return Take(slumped)
      .To(.5, yawn)
      .To(.7, yawn.Look({-20, 0, 4}))
      .To(.5, slumped.Face(Calm))
      .To(.9, slumped.Look({24, 0, 8}).Face(Calm))
      .To(.3, slumped.Look({12, 0, 3}))
      .To(1, slumped.Look({27, 4, 9}).Bend({14, 3, 0}).Face(Calm))
      .To(.18, Standing().Look({-4, -8, 0}).Face(Startled))
      .To(.5, Standing().Look({-2, 9, 0}))
      .Loop(.7);
}

Take Shuffle() {
  // The lambda below holds gait by reference, so Computed has to sample it before Shuffle returns.
  constexpr Gait gait{.85, 1.15, .62, .28, -6, 16, .03, .8};
  return Take::Computed(gait.Seconds, [&](float phase) {
    // sway is the same wave shifted by .25 of the phase, so the body leans out of step with its
    // twist. Wave(2 * phase) runs twice as fast, which makes the body dip twice for one swing
    // there and back.
    const float swing = Wave(phase), sway = Wave(phase - .25f);
    return gait.LegsAt(phase)
        .Move({-.028f * sway, -.03f - .012f * Wave(2 * phase), 0})
        .Turn({4, 7 * swing, -5 * sway})
        .Bend({9, -6 * swing, 8 * sway})
        .Look({14 + 3 * Wave(2 * phase), 4 * sway, -9 * sway})
        .Right(Groping(.02f * swing, .01f * sway))
        .Left(Groping(-.05f - .02f * swing, -.01f * sway))
        .Face(Dozing);
  });
}

// Somebody to play with! It can't really run.
Take Scurry() {
  constexpr Gait gait{2.3, .53, .5, .27, -8, 30, .07, .8};
  return Take::Computed(gait.Seconds, [&](float phase) {
    const float swing = Wave(phase), sway = Wave(phase - .25f);
    // The legs come from the gait, and the rest is laid over them as in Shuffle. The hands are
    // held at 1.07 here and bob against each other by .05, so they are at 1.12 and 1.02 when swing
    // is 1.
    return gait.LegsAt(phase)
        .Move({-.02f * sway, -.03f - .018f * Wave(2 * phase), .02})
        .Turn({8, 8 * swing, -6 * sway})
        .Bend({6, -10 * swing, 9 * sway})
        .Look({-6, 6 * swing, -10 * sway})
        .Right({{.15, 1.07f + .05f * swing, .27}, {.1, .4, 1}, Down, Open, {1, -.3, 0}})
        .Left({{.15, 1.07f - .05f * swing, .27}, {.1, .4, 1}, Down, Open, {1, -.3, 0}})
        .Face({.Laugh = .9f});
  });
}

// wobble is the lean to one side: 0 is straight, 1 and -1 are the ends of WindUp's sway. The three
// tilts 3, 6 and -9 add up to 0 for any wobble, so the head leans against the body.
Pose WoundUp(float wobble) {
  return Standing()
      .Move({0, -.01, -.03})
      .Turn({0, 0, wobble * 3})
      .Bend({-14, 0, wobble * 6})
      .Look({-4, 0, -wobble * 9})
      .Arms({{.3f, 1.24f, .1f}, {.1, 1, .25}, Forward, Open, {1, -.3, -.4}})
      .Face({.Surprise = .8f});
}

// Both arms up, on tiptoe, and nearly over.
Take WindUp() {
  // It reaches WoundUp(0) before it starts to sway; Flop opens with that same pose, so that the
  // one clip can follow the other.
  return Take(Slumped()).To(.28, WoundUp(0)).Swing(6, .13, WoundUp(1), WoundUp(-1));
}

// Down comes one arm, and all the rest after it.
Take Flop(bool isLeft) {
  const Reach down{{-.02, .72, .36}, {-.2, -.7, .6}, Down, Open, {1, 0, 0}};
  const Reach behind{{.3, 1, -.16}, {.4, .3, -1}, Down, Open};
  // The blow is written once, for the right arm, and mirrored for the left. Only the keys made
  // from hit and over go through here; WoundUp and Slumped are used unmirrored on both sides.
  const auto side = [&](const Pose& pose) { return isLeft ? pose.Mirrored() : pose; };
  const Pose hit = Standing()
                       .Move({0, -.05, .07})
                       .Turn({10, -18, 0})
                       .Bend({34, -22, 0})
                       .Look({-10, 20, 0})
                       .Right(down)
                       .Left(behind)
                       .RightFoot({{.02, 0, .16}})
                       .Face({.Squeeze = 1, .Surprise = .5f});
  // Made from hit, so the twist, both arms and the forward foot stay as they were while the body
  // falls further.
  const Pose over =
      hit.Move({0, -.09, .11}).Bend({52, -16, 0}).Look({6, 0, 10}).Face({.Surprise = .6f});
  // The event stands directly after the hit key, .1 + .16 = .26 into the take. Keep the two
  // together when the timing changes, or the blow is reported before or after the arm is down.
  return Take(WoundUp(0))
      .To(.1, WoundUp(-.6f))
      .To(.16, side(hit))
      .Event("OnAttackReached")
      .To(.18, side(over))
      .To(.35, side(over.Look({16, 0, -8}).Face(Calm)))
      .To(.5, Slumped());
}

// A sneeze, a plop, a dream. Then somebody wakes up who has slept very well.
Take WakeUp() {
  const Pose sneeze = Standing()
                          .Bend({-16, 0, 0})
                          .Look({-18, 0, 0})
                          .Arms({{.2, 1, .2}, Up, Back, Open})
                          .Face({.Squeeze = 1, .Surprise = 1});
  const Pose sitting = Standing()
                           .Move({0, -.5, -.1})
                           .Turn({-8, 0, 0})
                           .Bend({16, 0, 0})
                           .Look({22, 0, 8})
                           .Arms({{.24, .3, .02}, {.3, -.4, 1}, Down, Flat, {1, 0, -1}})
                           .Feet({{.05, 0, .3}, {-32, 18, 0}})
                           .Face(Calm);
  // Halfway up: the body is lowered by .5 when sitting, by .32 here, and is at .006 above standing
  // in the stretch.
  const Pose squat = Standing()
                         .Move({0, -.32, -.12})
                         .Turn({20, 0, 0})
                         .Bend({16, 0, 0})
                         .Look({-14, 0, 0})
                         .Arms({{.2, .8, .25}, {}, Down});
  const Pose stretch = Standing()
                           .Move({0, .006, 0})
                           .Bend({-12, 0, 5})
                           .Look({-16, 0, 6})
                           .Right({{.16, 1.42, -.02}, Up, Forward, Fist, {1, 0, 0}})
                           .Left({{.2, 1.34, .0}, {-.3, 1, 0}, Forward, Fist, {1, 0, 0}})
                           .Face(Beaming);
  // The times add up to 4.72. Unlike Flop it ends upright and Bright instead of in Slumped,
  // because nobody is asleep any more.
  return Take(Slumped())
      .To(.22, sneeze)
      .To(.1, sneeze.Bend({26, 0, 0}).Look({16, 0, 0}))
      .To(.4, sitting.Face({.Squeeze = 1}))
      .To(.25, sitting)
      .To(.8, sitting.Look({25, 0, 12}))
      .To(.8, sitting.Look({20, 0, 4}))
      .To(.35, sitting.Look({-4, 0, 0}).Bend({6, 0, 0}).Face({.Surprise = .6f}))
      .To(.3, squat.Face(Bright))
      .To(.45, stretch)
      .To(.7, stretch.Bend({-14, 0, -6}).Look({-18, 0, -6}))
      .To(.35, Standing().Face(Bright));
}

Take Stroll() {
  constexpr Gait gait{2, .62, .5, .28, -18, 44, .06, .8};
  return Take::Computed(gait.Seconds, [&](float phase) {
    const float swing = Wave(phase), sway = Wave(phase - .25f);
    // The arms swing freely here, against each other: with swing at 1 the right hand is .88 high
    // and .2 ahead, the left .68 high and .2 behind.
    return gait.LegsAt(phase)
        .Move({-.01f * sway, -.02f - .03f * Wave(2 * phase), 0})
        .Turn({0, 8 * swing, -3 * sway})
        .Bend({-4, -14 * swing, 3 * sway})
        .Look({-6, 5 * swing, 8 * sway})
        .Right({{.24, .78f + .1f * swing, .2f * swing}, {}, In, Loose, {.6, -1, -.6}})
        .Left({{.24, .78f - .1f * swing, -.2f * swing}, {}, In, Loose, {.6, -1, -.6}})
        .Face(Beaming);
  });
}

Take Farewell() {
  const Reach one{{.33, 1.26, .08}, {.5, 1, 0}, Forward, Open},
      other{{.2, 1.3, .1}, {-.4, 1, 0}, Forward, Open};
  const Pose wave = Standing().Bend({-4, 0, -3}).Look({-6, 0, 6}).Face(Beaming);
  // The way back takes .22 like the way out, so the hand waves evenly.
  return Take(wave.Right(one)).To(.22, wave.Right(other)).Loop(.22);
}

const Commission motions("zombies/motions", [](Work& work) {
  ModelData model;
  // joint.Parent is used as a node index as it stands. That holds only while the joints are the
  // first nodes of the model and are added in their own order.
  for (const Tailoring::Joint& joint : Tailoring::Joints())
    model.Add(ModelNode{.Name = joint.Name, .Parent = joint.Parent, .Position = joint.Offset});
  // Added after the joints so as not to shift their indexes. Add returns the index of the new
  // node, under which the three features are hung.
  const int face = model.Add(ModelNode{.Name = "head_GP"});
  for (const char* feature : {"eye_obj", "eyebrow_obj", "mouth_obj"})
    model.Add(ModelNode{.Name = feature, .Parent = face});
  const std::pair<const char*, Take> takes[] = {
      {"Idle", Idle()},     {"Shuffle", Shuffle()},   {"Scurry", Scurry()},
      {"WindUp", WindUp()}, {"FlopLeft", Flop(true)}, {"FlopRight", Flop(false)},
      {"WakeUp", WakeUp()}, {"Stroll", Stroll()},     {"Farewell", Farewell()}};
  // Each take becomes one animation under its name in the table. The events go along with the
  // tracks; without them OnAttackReached would be missing from both Flops.
  for (const auto& [name, take] : takes) {
    const AnimationClip clip = take.ToClip(name);
    model.Animations.push_back({name, clip.Tracks(), clip.Events()});
  }
  work.Write("Halloween/Ingame/Zombie/Motions.glb", WriteGlb(model));
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
