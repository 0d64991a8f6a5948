#pragma once

#include "engine/math/Vector3.h"

// The measures of the Lantern Hall's stage, for the house and for what is put on there. North is
// +z; the performers look south.
namespace Zorvan::Studio::StagePlan {

constexpr float HalfWidth = 13, HalfLength = 17;
constexpr float StageFront = 8, StageHeight = 1, ThrustRadius = 3.4f;
constexpr float ScreenWidth = 9.6f, ScreenHeight = 5.4f, ScreenFoot = 3.05f;
constexpr float RingRadius = 5.95f, TrussHeight = 9;

}  // namespace Zorvan::Studio::StagePlan
