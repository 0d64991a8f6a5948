#include "app/realtime/voice/AvatarAudioSourceController.h"

#include "app/audio/AudioUtilities.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "engine/audio/AudioSource.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

void AvatarAudioSourceController::Setup(int minDistance, int maxDistance) {
  if (!_spatialBlend) _spatialBlend = Get<VoiceSpeaker>()->Source().SpatialBlendCurve();
  _authorities.Dispose();
  _authorities = GetInParents<NetworkAvatarModel>()->AuthoritiesObservable().Subscribe(
      this, [this, minDistance, maxDistance](SystemAuthority authorities) {
        AudioSource& source = Get<VoiceSpeaker>()->Source();
        if (SystemAuthorityExtensions::Intersect(authorities, SystemAuthority::AreaManager)) {
          return AudioUtilities::ClearDistanceAttenuation(source);
        }
        source.SetSpatialBlendCurve(*_spatialBlend);
        AudioUtilities::SetupDistanceAttenuation(source, minDistance, maxDistance);
      });
}

}  // namespace Zorvan
