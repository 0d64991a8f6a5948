#pragma once

// The wand of a cleaner, in the space of an upright body, to whose chest it belongs. The cleaners'
// own clips move it, and the motions of their wearers keep the hands on it.

#include <span>

#include "studio/motions/kit/Take.h"

namespace Zorvan::Studio::Tailoring {

struct WandKey {
  float Seconds;
  Frame At;
};

// Its origin is the right hand's grip. The mouth lies along +z.
constexpr float WandMouth = .27f, WandTail = -.075f;
// Where the wrists are that hold it.
constexpr Vector3 RightGrip{.024, -.035, -.062}, LeftGrip{-.055, -.028, .14};

// At the side of the pack.
const Frame& WandAtRest();
// Out, over the ground, and back.
std::span<const WandKey> Inhaling();
// A wide sweep that ends in a thrust.
std::span<const WandKey> FightingOff();
Frame WandAt(std::span<const WandKey> path, float seconds);

// The pose of somebody who holds it so.
Acting::Pose WithRightHandOn(const Frame& wand, const Acting::Pose& pose);
Acting::Pose WithBothHandsOn(const Frame& wand, const Acting::Pose& pose);

}  // namespace Zorvan::Studio::Tailoring
