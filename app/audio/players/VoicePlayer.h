#pragma once

#include <string>

#include "app/audio/players/SoundPlayer.h"
#include "engine/audio/AudioSource.h"

namespace Zorvan {

// Spoken lines, in the user's language.
class VoicePlayer : public SoundPlayer {
 public:
  void Play(const std::string& key);
  void Stop() { StopAudioSource(); }
  // Of several lines only the last one can still be heard, or come.
  bool IsPlaying(const std::string& key) const { return key == _key && Source()->IsPlaying(); }
  bool IsLoading(const std::string& key) const { return key == _key && _line.IsPending(); }

 private:
  std::string _key;
  Task<> _line;
};

}  // namespace Zorvan
