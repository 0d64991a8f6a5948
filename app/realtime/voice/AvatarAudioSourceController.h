#pragma once

#include <optional>

#include "engine/audio/DistanceCurve.h"
#include "engine/core/Component.h"
#include "engine/core/Subscription.h"

namespace Zorvan {

// Beside a member's VoiceSpeaker: the voice fades with the distance, unless it is a moderator's.
class AvatarAudioSourceController : public Component {
 public:
  void Setup(int minDistance, int maxDistance);
  // For who sings to the whole room.
  void SetHeardEverywhere(bool isHeardEverywhere);

 private:
  void Apply();

  int _minDistance = 0, _maxDistance = 0;
  bool _isModerator = false, _isHeardEverywhere = false;
  // Whoever streams also speaks to the last row.
  bool _isLive = false;
  // As the source came; a moderator's voice flattens it.
  std::optional<DistanceCurve> _spatialBlend, _rolloff;
  Subscription _authorities, _live;
};

}  // namespace Zorvan
