#pragma once

#include "app/audio/players/SoundPlayer.h"

namespace Zorvan {

// Spoken lines, in the user's language.
class VoicePlayer : public SoundPlayer {
 public:
  void Play(const std::string& key);
  void Stop() { StopAudioSource(); }
};

}  // namespace Zorvan
