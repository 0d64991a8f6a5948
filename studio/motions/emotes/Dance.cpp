/*
 * Goes round between one low pose and one high pose, with the high one mirrored every other time,
 * so that both sides stay alike when one is changed.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// Dips, then points to the sky with a heel kicked up; to one side and to the other.
const Emote dance("dance",
                  [] {
                    const Pose dip = Standing()
                                         .Move({0, -.075, -.01})
                                         .Bend({9, 0, 0})
                                         .Look({-4, 0, 0})
                                         .Arms({{.15, .88, .18}, {-.2, 1, .5}, In, Fist})
                                         .Face(Bright);
                    // Starts from Standing and not from dip, so the crouch, the fists and the face
                    // of the dip don't carry over. The hips shift sideways as the left foot leaves
                    // the ground.
                    const Pose up =
                        Standing()
                            .Move({.055, -.004, 0})
                            .Turn({0, -8, 6})
                            .Bend({-4, 8, 3})
                            .Look({-6, 8, 5})
                            .Right({{.36, 1.16, .08}, {}, Forward, Pointing})
                            .Left({{.33, .74, .03}, {1, -.1, 0}, Down, Open, {0, -.3, -1}})
                            .LeftFoot({{.06, .2, -.2}, {80, -10, 0}})
                            .Face(Beaming);
                    // Four moves of .27 make a round of 1.08 seconds. The dip comes between the
                    // two sides, and Loop closes the round by going back to it.
                    return Take(dip)
                        .OpenWith("PlaySe:Dance")
                        .To(.27, up)
                        .Poster()
                        .To(.27, dip)
                        .To(.27, up.Mirrored())
                        .Loop(.27);
                  },
                  {.ShowsLegs = true});

}  // namespace
}  // namespace Zorvan::Studio::Acting
