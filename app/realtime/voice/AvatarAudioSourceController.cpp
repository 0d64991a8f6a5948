/*
 * Shapes how a member's voice falls off with distance. Setup keeps the source's own curves and
 * listens to the member's authorities and live state; each notice ends in Apply, which starts
 * again from the kept curves. Moderators and voices heard everywhere lose the attenuation, and
 * streaming members skip the extra fade.
 */
#include "app/realtime/voice/AvatarAudioSourceController.h"

#include "app/audio/AudioUtilities.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "engine/audio/AudioSource.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

namespace {

constexpr int FadeSteps = 8;
constexpr float LeastNear = 0.1f;

// As in the open, where twice as far is half as loud: the talk of the next table must not cover
// that of one's own.
DistanceCurve FadeBehind(float near) {
  DistanceCurve curve{{{0, 1}, {near, 1}}};
  for (int step = 1; step <= FadeSteps; ++step) {
    const float way = static_cast<float>(step) / FadeSteps;
    const float distance = std::lerp(near, 1.f, way);
    // The root brings the last key to exactly 0. With near at 0.25, step 4 lies at 0.625 and gives
    // 0.25 / 0.625 * 0.71, about 0.28.
    curve.Keys.push_back({distance, std::max(near, LeastNear) / distance * std::sqrt(1 - way)});
  }
  return curve;
}

}  // namespace

void AvatarAudioSourceController::Setup(int minDistance, int maxDistance) {
  const AudioSource& source = Get<VoiceSpeaker>()->Source();
  // Kept from the first Setup only, since Apply may have replaced the source's curves by the next
  // one.
  if (!_spatialBlend) _spatialBlend = source.SpatialBlendCurve();
  if (!_rolloff) _rolloff = source.RolloffCurve();
  _minDistance = minDistance;
  _maxDistance = maxDistance;
  _authorities.Dispose();
  _live.Dispose();
  auto* member = GetInParents<NetworkAvatarModel>();
  _authorities = member->AuthoritiesObservable().Subscribe(this, [this](SystemAuthority held) {
    _isModerator = SystemAuthorityExtensions::Intersect(held, SystemAuthority::AreaManager);
    Apply();
  });
  _live = member->IsLiveObservable().Subscribe(this, [this](bool isLive) {
    _isLive = isLive;
    Apply();
  });
}

void AvatarAudioSourceController::SetHeardEverywhere(bool isHeardEverywhere) {
  if (std::exchange(_isHeardEverywhere, isHeardEverywhere) != isHeardEverywhere) Apply();
}

void AvatarAudioSourceController::Apply() {
  AudioSource& source = Get<VoiceSpeaker>()->Source();
  if (_isModerator || _isHeardEverywhere) return AudioUtilities::ClearDistanceAttenuation(source);
  // Before Setup there are no curves to restore; the flag is kept for a later pass.
  if (!_spatialBlend) return;
  source.SetSpatialBlendCurve(*_spatialBlend);
  source.SetRolloffCurve(*_rolloff);
  AudioUtilities::SetupDistanceAttenuation(source, _minDistance, _maxDistance);
  // Must come after SetupDistanceAttenuation, because the fade starts at the second key of the
  // curve it leaves.
  if (!_isLive) source.SetRolloffCurve(FadeBehind(source.RolloffCurve().Keys[1].Time));
}

}  // namespace Zorvan
