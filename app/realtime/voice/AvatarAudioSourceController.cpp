#include "app/realtime/voice/AvatarAudioSourceController.h"

#include "app/audio/AudioUtilities.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "engine/audio/AudioSource.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

void AvatarAudioSourceController::Setup(int minDistance, int maxDistance) {
  if (!_spatialBlend) _spatialBlend = Get<VoiceSpeaker>()->Source().SpatialBlendCurve();
  _minDistance = minDistance;
  _maxDistance = maxDistance;
  _authorities.Dispose();
  _authorities = GetInParents<NetworkAvatarModel>()->AuthoritiesObservable().Subscribe(
      this, [this](SystemAuthority authorities) {
        _isModerator =
            SystemAuthorityExtensions::Intersect(authorities, SystemAuthority::AreaManager);
        Apply();
      });
}

void AvatarAudioSourceController::SetHeardEverywhere(bool isHeardEverywhere) {
  if (std::exchange(_isHeardEverywhere, isHeardEverywhere) != isHeardEverywhere) Apply();
}

void AvatarAudioSourceController::Apply() {
  AudioSource& source = Get<VoiceSpeaker>()->Source();
  if (_isModerator || _isHeardEverywhere) return AudioUtilities::ClearDistanceAttenuation(source);
  if (!_spatialBlend) return;
  source.SetSpatialBlendCurve(*_spatialBlend);
  AudioUtilities::SetupDistanceAttenuation(source, _minDistance, _maxDistance);
}

}  // namespace Zorvan
