#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "engine/core/Stream.h"
#include "engine/realtime/PlayerRef.h"
#include "engine/voice/VoiceInfo.h"

namespace Zorvan {

class VoicePlayback;

// The voice of another player, from when it is announced until it is removed.
class RemoteVoiceEntry {
 public:
  PlayerRef PlayerId = NoPlayer;
  // The id of the object that speaks.
  std::uint32_t UserData = 0;
  // Of the decoded frames.
  VoiceInfo Info;
  // For who may be heard as loud as they like: their speaker's word counts for nothing.
  void SetMusic(bool isMusic);

  // Each frame that its speaker has played, on the main thread, before volume and distance.
  Subject<std::span<const float>> FrameDecoded;
  // Its speaker still has it during this notice.
  Subject<> Removed;

 private:
  friend class SessionVoiceClient;
  friend class VoiceSpeaker;

  std::shared_ptr<VoicePlayback> _playback;
};

}  // namespace Zorvan
