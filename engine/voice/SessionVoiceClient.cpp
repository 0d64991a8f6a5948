/*
 * Joins the relay's voice service and keeps one entry for each remote player who speaks. Frames
 * take the short way from the transport's thread through the Router into a VoicePlayback, while
 * messages about voices beginning and ending change _voices. OnEachFrame links voices to speakers
 * as their objects appear, and collects decoded frames and counts from the playbacks. Join sets
 * the sink and the subscription before it asks, so that no answer is missed.
 */
#include "engine/voice/SessionVoiceClient.h"

#include <mutex>

#include "engine/core/App.h"
#include "engine/realtime/RealtimeSettings.h"
#include "engine/realtime/RelayConnection.h"
#include "engine/realtime/RelayTicket.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/voice/RemoteVoiceEntry.h"
#include "engine/voice/VoiceMicAmplifier.h"
#include "engine/voice/VoicePlayback.h"
#include "engine/voice/VoiceRecorder.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

// Hands frames from the transport's thread to their voices.
class SessionVoiceClient::Router {
 public:
  // Replaces the player's earlier route, if there is one.
  void Add(PlayerRef player, std::uint8_t stream, std::shared_ptr<VoicePlayback> playback) {
    const std::lock_guard lock(_mutex);
    _routes[player] = {stream, std::move(playback)};
  }
  void Remove(PlayerRef player) {
    const std::lock_guard lock(_mutex);
    _routes.erase(player);
  }
  void Route(const Messages::VoiceFrame& frame) {
    const std::lock_guard lock(_mutex);
    const auto found = _routes.find(frame.Player);
    // The stream number tells a player's voices apart: frames of an earlier one that arrive late
    // don't get into the buffer of the new one.
    if (found == _routes.end() || found->second.first != frame.Stream) return;
    found->second.second->Put(frame.Sequence, frame.Sound);
  }

 private:
  std::mutex _mutex;
  std::map<PlayerRef, std::pair<std::uint8_t, std::shared_ptr<VoicePlayback>>> _routes;
};

SessionVoiceClient* SessionVoiceClient::AddTo(SessionRunner& runner) {
  // The recorder must be below the runner's object, because it looks for the client and the runner
  // among its parents, and PrimaryRecorder looks for it among the children.
  SceneObject* recorder = SceneObject::Create("VoiceRecorder", runner.Owner());
  recorder->Add<VoiceRecorder>();
  recorder->Add<VoiceMicAmplifier>();
  return runner.Owner()->Add<SessionVoiceClient>();
}

SessionVoiceClient::SessionVoiceClient() : _router(std::make_shared<Router>()) {}

SessionVoiceClient::~SessionVoiceClient() = default;

VoiceRecorder* SessionVoiceClient::PrimaryRecorder() const {
  return GetInChildren<VoiceRecorder>(true);
}

int SessionVoiceClient::RoundTripTime() const {
  return static_cast<int>(std::lround(Runner().RoundTripTime() * 1000));
}

float SessionVoiceClient::FramesLostPerSecond() const {
  const double seconds = App::Current().Time().RealTime() - _joinedAt;
  // 30 frames lost in 60 seconds give 0.5.
  return seconds > 0 ? static_cast<float>(static_cast<double>(_framesLost) / seconds) : 0;
}

float SessionVoiceClient::FramesLostPercent() const {
  const auto all = static_cast<float>(_framesLost + _framesPlayed);
  // 5 lost and 95 played give 5 percent; before the first frame it is 0.
  return all > 0 ? 100 * static_cast<float>(_framesLost) / all : 0;
}

void SessionVoiceClient::ListenToGroup(std::uint8_t group, bool isOn) {
  Runner().Send(Messages::ListenToGroup{group, isOn});
}

void SessionVoiceClient::OnEachFrame() {
  for (auto& [player, voice] : _voices) {
    // Subscribers are called from within this loop and may destroy the component.
    if (IsDestroyed()) return;
    if (!voice.Speaker) TryLink(voice);
    PassOnFrames(*voice.Entry);
  }
}

void SessionVoiceClient::Join() {
  Runner().Connection()->SetVoiceSink(
      [router = _router](const Messages::VoiceFrame& frame) { router->Route(frame); });
  Runner().VoiceMessages().Subscribe(this, [this](const Messages::FromRelay& message) {
    std::visit(
        [this](const auto& content) {
          // Messages for which there is no On are passed over.
          if constexpr (requires { this->On(content); }) On(content);
        },
        message);
  });
  AskToJoinAsync().Forget();
}

Task<> SessionVoiceClient::AskToJoinAsync() {
  Messages::JoinVoice request;
  if (AuthValues && !UseSessionAuthentication) {
    const RelayTicket ticket = co_await RelayTicket::RequestAsync(
        RealtimeSettings::Current().VoiceAppId, *AuthValues, LifeToken());
    // The client may have been destroyed while the ticket was under way.
    if (IsDestroyed()) co_return;
    // Left as it is, the user would talk to nobody without knowing.
    if (ticket.Refusal != SessionShutdownReason::Ok) co_return Runner().Shutdown(ticket.Refusal);
    request.Ticket = ticket.Code;
  }
  Runner().Send(request);
}

void SessionVoiceClient::On(const Messages::VoiceJoined&) {
  // The recorder waits for this before it starts a voice.
  _isJoined = true;
  _joinedAt = App::Current().Time().RealTime();
}

void SessionVoiceClient::On(const Messages::VoiceBegan& began) {
  // A player has one voice at a time, so a new one first ends the old with all its notices.
  On(Messages::VoiceEnded{began.Player});
  // Who has already left the session gets no entry.
  if (std::ranges::count(Runner().ActivePlayers(), began.Player) == 0) return;
  const auto entry = std::make_shared<RemoteVoiceEntry>();
  entry->_playback = std::make_shared<VoicePlayback>(began.IsStereo ? 2 : 1);
  entry->PlayerId = began.Player;
  entry->UserData = began.UserData;
  entry->Info = entry->_playback->Info();
  _voices[began.Player] = {entry};
  _router->Add(began.Player, began.Stream, entry->_playback);
}

void SessionVoiceClient::On(const Messages::VoiceEnded& ended) {
  // The voice leaves the map before anyone is told, so a second end for the same player finds
  // nothing. The extracted node keeps the entry alive until this returns.
  const auto found = _voices.extract(ended.Player);
  if (!found) return;
  const auto& [entry, speaker] = found.mapped();
  _router->Remove(ended.Player);
  // With the route gone nothing new comes in. What was already decoded is passed on before the
  // notice, and the speaker is unlinked after it.
  PassOnFrames(*entry);
  entry->Removed.Publish();
  if (speaker) speaker->Link(nullptr);
}

void SessionVoiceClient::TryLink(Voice& voice) {
  const ReplicatedObject* object = Runner().FindObject(voice.Entry->UserData);
  // The object may not have arrived yet, or may be under another player's authority. The voice
  // then stays without a speaker and OnEachFrame tries again.
  if (!object || object->StateAuthority() != voice.Entry->PlayerId) return;
  voice.Speaker = object->GetInChildren<VoiceSpeaker>(true);
  if (!voice.Speaker) return;
  voice.Speaker->Link(voice.Entry);
  _speakerLinked.Publish(voice.Speaker);
}

void SessionVoiceClient::PassOnFrames(RemoteVoiceEntry& entry) {
  // These are the counts since the last call, so adding them up gives the totals.
  const auto [played, lost] = entry._playback->TakeCounts();
  _framesPlayed += played;
  _framesLost += lost;
  const std::vector<float> frames = entry._playback->TakeDecoded();
  const std::size_t size = entry.Info.FrameSize();
  for (std::size_t start = 0; start < frames.size(); start += size) {
    // The playback appends whole frames, so the size divides evenly: 1920 samples for stereo at
    // 48,000 Hz. The span points into a local vector and is valid during the notice only.
    entry.FrameDecoded.Publish(std::span(frames).subspan(start, size));
  }
}

SessionRunner& SessionVoiceClient::Runner() const {
  return *Ref(Get<SessionRunner>());
}

}  // namespace Zorvan
