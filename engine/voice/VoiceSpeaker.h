#pragma once

#include <memory>

#include "engine/realtime/ReplicatedBehaviour.h"

namespace Zorvan {

class AudioSource;
class RemoteVoiceEntry;

// The mouth of a networked object. On other peers it plays the voice of the object's owner, through
// an AudioEmitter on its own object, and is silent while hidden. On the owner's peer the first such
// object becomes the one that the recorder speaks through.
class VoiceSpeaker : public ReplicatedBehaviour {
 public:
  bool IsLinked() const { return _voice != nullptr; }
  const std::shared_ptr<RemoteVoiceEntry>& RemoteVoice() const { return _voice; }
  AudioSource& Source();

 protected:
  void Spawned() override;
  void Despawned(SessionRunner& runner) override;
  void OnEnabled() override { Play(true); }
  void OnDisabled() override { Play(false); }

 private:
  friend class SessionVoiceClient;

  // None unlinks.
  void Link(std::shared_ptr<RemoteVoiceEntry> voice);
  void Play(bool isOn);

  std::shared_ptr<RemoteVoiceEntry> _voice;
};

}  // namespace Zorvan
