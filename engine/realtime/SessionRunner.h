#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/realtime/ISessionCallbacks.h"
#include "engine/realtime/ReplicatedObject.h"
#include "engine/realtime/SpawnOptions.h"
#include "engine/realtime/StartGameArgs.h"
#include "engine/realtime/protocol/Messages.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

class RelayConnection;
class ReplicatedObjects;
class SessionBehaviour;

// One visit to one session of the relay, or to a lobby and then a session. It is never used again.
// In each frame it applies what has come, runs the ticks that are due and sends what they wrote.
class SessionRunner : public Component {
 public:
  static constexpr float DeltaTime = RelayLimits::TickSeconds;

  // On an object of its own, with a voice client, its recorder and an amplifier.
  static SessionRunner* Create(SceneObject* parent);
  SessionRunner();
  ~SessionRunner() override;

  // The target must outlive the runner, or be taken back.
  void SetCallbacks(ISessionCallbacks* callbacks) { _callbacks = callbacks; }
  void AddBehaviour(SessionBehaviour* behaviour);

  // Both answer Ok or why not; then the runner has shut down. The token ends only the wait.
  Task<SessionShutdownReason> JoinSessionLobbyAsync(std::string lobby, AuthenticationValues values,
                                                    CancelToken token = {});
  // Ends when the session's objects are spawned here and have run their hooks.
  Task<SessionShutdownReason> StartGameAsync(StartGameArgs args, CancelToken token = {});
  // Takes effect inside the call and destroys the runner's object. What was sent still arrives.
  void Shutdown(SessionShutdownReason reason = SessionShutdownReason::Ok);

  bool IsShutdown() const { return _shutdownReason.has_value(); }
  bool IsJoined() const { return _session.IsValid() && !IsShutdown(); }
  const SessionInfo& Session() const { return _session; }
  // In seconds; 0 without a connection.
  double RoundTripTime() const;

  PlayerRef LocalPlayer() const { return _localPlayer; }
  // Smallest first.
  std::vector<PlayerRef> ActivePlayers() const;
  // One for all, as the relay names it: the first to come keeps the role until it leaves or is
  // away, and then it goes to the smallest id that is awake.
  PlayerRef MasterClient() const { return _master; }
  bool IsMasterClient() const { return IsJoined() && MasterClient() == _localPlayer; }
  // As the city vouches; empty for one who is not here.
  std::string GetPlayerUserId(PlayerRef player) const { return IdentityOf(player).UserId; }
  Messages::Identity IdentityOf(PlayerRef player) const;

  // Ends a round trip later, after Spawned has run; the caller holds the state authority.
  // Cancelled without a session.
  Task<Ref<ReplicatedObject>> SpawnAsync(const std::string& templateKey,
                                         const SpawnOptions& options = {}, CancelToken token = {});
  // For the state authority. A shared object goes when the relay agrees, unless that is predicted.
  void Despawn(ReplicatedObject* object, bool allowPredicted = false);
  ReplicatedObject* FindObject(ReplicatedObjectId id) const;
  std::vector<Ref<ReplicatedObject>> Objects() const;
  template <class T>
  std::vector<T*> AllBehaviours() const {
    std::vector<T*> found;
    for (const auto& object : Objects()) object->Owner()->Collect(found, true);
    return found;
  }
  // The object that stands for a player; each player names its own.
  void SetPlayerObject(ReplicatedObject* object);
  ReplicatedObject* GetPlayerObject(PlayerRef player) const;

  // For the engine's own parts: objects, calls and voice.
  void Send(const Messages::ToRelay& message);
  // What was written to the object, without waiting for the next tick.
  void SendState(ReplicatedObject& object);
  const std::shared_ptr<RelayConnection>& Connection() const { return _connection; }
  Stream<Messages::FromRelay>& VoiceMessages() { return _voiceMessages; }

 protected:
  void OnCreate() override;
  void OnAppQuitting() override;
  void OnDestroyed() override;

 private:
  struct Player {
    Messages::Identity Who;
    ReplicatedObjectId Object = 0;
  };
  using Greeting = std::function<Messages::ToRelay(std::string ticket)>;

  Task<SessionShutdownReason> EnterAsync(AuthenticationValues values, Greeting greeting,
                                         CancelToken token);
  Task<> GreetAsync(AuthenticationValues values, Greeting greeting);
  void RunFrame();
  void Receive();
  void GiveSignOfLife(double now);
  void OnConnectionLost();
  void RunTicks(double now);
  void ForEachBehaviour(void (SessionBehaviour::*hook)());
  void EndEntry(SessionShutdownReason result);
  template <class F>
  void Tell(F notice);

  void On(const Messages::Refused& refusal);
  void On(const Messages::LobbyEntered&);
  void On(const Messages::SessionList& list);
  void On(const Messages::Welcome& welcome);
  void On(const Messages::PlayerJoined& joined);
  void On(const Messages::IdentityChanged& change);
  void On(const Messages::PlayerLeft& left);
  void On(const Messages::MasterChanged& change);
  void On(const Messages::PlayerObject& named);
  void On(const Messages::RemoteCall& call);

  ISessionCallbacks* _callbacks = nullptr;
  std::vector<Ref<SessionBehaviour>> _behaviours;
  std::shared_ptr<RelayConnection> _connection;
  std::unique_ptr<ReplicatedObjects> _objects;
  std::optional<CompletionSource<SessionShutdownReason>> _entry;
  std::optional<SessionShutdownReason> _shutdownReason;
  Subject<Messages::FromRelay> _voiceMessages;
  SessionInfo _session;
  std::map<PlayerRef, Player> _players;
  PlayerRef _localPlayer = NoPlayer;
  PlayerRef _master = NoPlayer;
  double _createdAt = 0;
  double _nextTick = 0;
  double _nextSign = 0;
};

}  // namespace Zorvan
