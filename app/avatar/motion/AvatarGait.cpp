/*
 * Fits the playback speed of the walking and running clips to the ground that the character really
 * covers. At the end of each update it compares the position with the last one, divides the speed
 * by that for which the blended clips were made, and hands the smoothed quotient to the animator.
 */
#include "app/avatar/motion/AvatarGait.h"

#include <algorithm>
#include <cmath>

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "engine/animation/Animator.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Math.h"
#include "engine/physics/CharacterController.h"

namespace Zorvan {

namespace {

// Against a wall the legs go on, slowly; a warp does not whirl them.
constexpr float SlowestPace = 0.5f;
constexpr float FastestPace = 2;
// Evens out the jerks of places that come over the network.
constexpr float PaceLagSeconds = 0.15f;

}  // namespace

void AvatarGait::OnCreate() {
  _movement = Get<DefaultAvatarController>();
  _capsule = Get<CharacterController>();
}

void AvatarGait::OnEndOfUpdate() {
  const CharacterAvatar* model = _movement ? _movement->CharacterAvatar.Get() : nullptr;
  if (!model) return;
  if (_capsule) _capsule->Center.Z = model->Owner()->LocalPosition().Z;
  if (model->Animator) FitPace(*model->Animator);
}

void AvatarGait::FitPace(Animator& animator) {
  const Vector3 position = Owner()->Position();
  // Stored before the early return below, so that ground covered while standing does not count
  // later. The first call has no earlier place and measures zero.
  const Vector3 way = position - std::exchange(_lastPosition, position).value_or(position);
  const float seconds = App::Current().Time().Delta();
  const float blend = _movement->GetSpeedParam();
  if (blend <= 0 || seconds <= 0) return;

  using Normalizer = DefaultAvatarController::InputMagnitudeNormalizer;
  // Half of WALK_MAGNITUDE gives half of WalkClipSpeed; a blend of 2/3 lies midway between the
  // walking and the running speed.
  const float ofClips = blend < Normalizer::WALK_MAGNITUDE
                            ? ZorvanMotion::WalkClipSpeed * blend / Normalizer::WALK_MAGNITUDE
                            : Math::Lerp(ZorvanMotion::WalkClipSpeed, ZorvanMotion::RunClipSpeed,
                                         Math::InverseLerp(Normalizer::WALK_MAGNITUDE, 1, blend));
  const float pace =
      std::clamp(way.WithY(0).Length() / seconds / ofClips, SlowestPace, FastestPace);
  // The exponent makes the lag independent of the frame rate: after 0.15 seconds about 37 % of the
  // old pace is left.
  _pace = Math::Lerp(pace, _pace, std::exp(-seconds / PaceLagSeconds));
  animator.SetFloat(ZorvanMotion::PaceParam, _pace);
}

}  // namespace Zorvan
