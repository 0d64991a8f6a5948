#pragma once

#include "engine/math/Math.h"
#include "studio/motions/kit/Pose.h"

namespace Zorvan::Studio::Acting {

// A foot on the ground slides back at exactly the gait's speed, rolling from heel to toe.
struct Gait {
  float Speed, Seconds;
  float Contact;  // the share of the cycle that a foot is on the ground
  float Landing;  // how far ahead it comes down
  float HeelPitch, ToePitch;
  float Lift, LiftEarliness;  // of the swinging foot

  Step FootAt(float phase) const {
    const float leaving = Landing - Speed * Seconds * Contact;
    if (phase < Contact) {
      const float t = phase / Contact;
      const float pitch = HeelPitch * Math::SmoothStep(.25f, 0, t) +
                          ToePitch * std::pow(Math::InverseLerp(.5f, 1, t), 2.f);
      return Rolled(Math::Lerp(Landing, leaving, t), pitch);
    }
    const float t = (phase - Contact) / (1 - Contact);
    const float followThrough = (leaving - Landing) * .9f * t * (1 - t) * (1 - 2 * t);
    Step step = Rolled(Math::Lerp(leaving, Landing, Math::SmoothStep(0, 1, t)) + followThrough,
                       Math::Lerp(ToePitch, HeelPitch, Math::SmoothStep(.15f, .95f, t)));
    step.At.Y += Lift * std::sin(Math::Pi * std::pow(t, LiftEarliness));
    return step;
  }

  static Step Rolled(float z, float pitch) {
    const Vector3 pivot{0, -Tailoring::AnkleHeight, pitch > 0 ? .11f : -.045f};
    const Vector3 ankle = pivot - Quaternion::FromEuler({pitch, 0, 0}) * pivot;
    return {ankle + Vector3{-.004, 0, z}, {pitch, 0, 0}};
  }

  // The left foot lands as the cycle begins.
  Pose LegsAt(float phase) const {
    return Standing().LeftFoot(FootAt(phase)).RightFoot(FootAt(Math::Repeat(phase + .5f, 1)));
  }
};

// From -1 to 1 and back in a turn.
inline float Wave(float turns) {
  return std::cos(2 * Math::Pi * turns);
}

}  // namespace Zorvan::Studio::Acting
