#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>

#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/realtime/AuthenticationValues.h"
#include "engine/realtime/PlayerRef.h"

namespace Zorvan {

class RemoteVoiceEntry;
class SessionRunner;
class VoiceRecorder;
class VoiceSpeaker;
namespace Messages {
struct VoiceBegan;
struct VoiceEnded;
struct VoiceJoined;
}  // namespace Messages

// The voices of a session. It sits on the runner's object, joins when the runner has joined, and
// links each remote voice to the VoiceSpeaker of the object that it names, if that is its sender's.
class SessionVoiceClient : public Component {
 public:
  // With its recorder and that one's amplifier, on an object below.
  static SessionVoiceClient* AddTo(SessionRunner& runner);
  SessionVoiceClient();
  ~SessionVoiceClient() override;

  // To be set before the runner starts. Without values the session's own admission counts too.
  bool UseSessionAuthentication = false;
  std::optional<AuthenticationValues> AuthValues;

  bool IsJoined() const { return _isJoined; }
  VoiceRecorder* PrimaryRecorder() const;
  // In milliseconds.
  int RoundTripTime() const;
  // Over all remote voices since the join; they can still be read in the runner's shutdown notice.
  std::int64_t FramesLost() const { return _framesLost; }
  float FramesLostPerSecond() const;
  float FramesLostPercent() const;

  // Group 0 is always heard.
  void ListenToGroup(std::uint8_t group, bool isOn);

  Stream<Ref<VoiceSpeaker>>& SpeakerLinked() { return _speakerLinked; }

 protected:
  void OnEachFrame() override;

 private:
  friend class SessionRunner;
  class Router;
  struct Voice {
    std::shared_ptr<RemoteVoiceEntry> Entry;
    Ref<VoiceSpeaker> Speaker = {};
  };

  void Join();
  Task<> AskToJoinAsync();
  void On(const Messages::VoiceJoined& answer);
  void On(const Messages::VoiceBegan& began);
  void On(const Messages::VoiceEnded& ended);
  void TryLink(Voice& voice);
  void PassOnFrames(RemoteVoiceEntry& entry);
  SessionRunner& Runner() const;

  std::shared_ptr<Router> _router;
  std::map<PlayerRef, Voice> _voices;
  Subject<Ref<VoiceSpeaker>> _speakerLinked;
  std::int64_t _framesPlayed = 0;
  std::int64_t _framesLost = 0;
  double _joinedAt = 0;
  bool _isJoined = false;
};

}  // namespace Zorvan
