/*
 * Computes walking and running from a phase in place of fixed poses. The Gait gives the legs for
 * each phase, and waves over the same phase move hips, chest, head and arms, so everything stays
 * in step. Terms with the doubled phase go up and down once for each footfall.
 */
#include "studio/motions/kit/Gait.h"
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// The arm is first brought down from sideways, short of 90 degrees by `outwards`, then swung. The
// minus is there because a positive pitch takes a hanging arm backwards.
Pose::Arm SwungArm(float forwards, float outwards, float elbow, Grip hand) {
  const Quaternion down = Quaternion::FromEuler({0, 0, outwards - 90});
  return {Quaternion::FromEuler({-forwards, 0, 0}) * down, Quaternion::FromEuler({0, 0, 8}), elbow,
          hand};
}

const Motion walk("walk", [] {
  constexpr Gait gait{1.5, .68, .55, .235, -20, 48, .035, .8};
  return Take::Computed(gait.Seconds, [&](float phase) {
    const float swing = Wave(phase), sway = Wave(phase - .25f);
    // Chest and head undo the turn of the hips: at a swing of 1 it is 8 - 15 + 6 = -1 degree, so
    // the face stays ahead.
    Pose pose = gait.LegsAt(phase)
                    .Move({-.011f * sway, -.022f - .016f * Wave(2 * phase - .04f), 0})
                    .Turn({2, 8 * swing, -2.5f * sway})
                    .Bend({0, -15 * swing, 3.5f * sway})
                    .Look({-2 + Wave(2 * phase - .2f), 6 * swing, 0});
    // The forearm follows the upper arm a little later, which makes the elbow trail.
    const float arm = Wave(phase - .03f), forearm = Wave(phase - .1f);
    pose.RightArm = SwungArm(26 * arm - 4, 19, 26 + 13 * forearm, Loose);
    pose.LeftArm = SwungArm(-26 * arm - 4, 19, 26 - 13 * forearm, Loose);
    return pose;
  });
});

const Motion run("run", [] {
  constexpr Gait gait{5, .5, .22, .19, -8, 62, .2, .75};
  return Take::Computed(gait.Seconds, [&](float phase) {
    const float swing = Wave(phase + .14f), sway = Wave(phase - .11f);
    // Here too the turns nearly cancel: 10 - 24 + 13 = -1.
    Pose pose = gait.LegsAt(phase)
                    .Move({-.008f * sway, -.022f - .03f * Wave(2 * phase - .2f), .02})
                    .Turn({10, 10 * swing, -2 * sway})
                    .Bend({6, -24 * swing, 3 * sway})
                    .Look({-14 + 2 * Wave(2 * phase - .35f), 13 * swing, 0})
                    .Face({.Laugh = .35});
    // Arm and elbow share one wave, so the elbow, between 72 and 100 degrees, is most bent when
    // the arm is foremost.
    pose.RightArm = SwungArm(46 * swing - 8, 23, 86 + 14 * swing, Holding);
    pose.LeftArm = SwungArm(-46 * swing - 8, 23, 86 - 14 * swing, Holding);
    return pose;
  });
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
