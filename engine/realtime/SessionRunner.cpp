/*
 * Drives sessions from the frame loop: a single NetworkState hook walks over the runners, and each
 * one applies its messages, ticks and renders. An entry first requests a ticket, then sends a
 * greeting; the answer comes back through Receive and the On overloads, which change the session's
 * state and complete _entry. IsJoined, which a Welcome makes true and Shutdown makes false, gates
 * sending, ticks and the hooks of behaviours. Refusals, lost connections and orderly leaves all
 * end in Shutdown, which may run inside a hook or callback, so the loops over behaviours ask
 * IsJoined again before each one.
 */
#include "engine/realtime/SessionRunner.h"

#include "engine/core/AppStatic.h"
#include "engine/core/Guard.h"
#include "engine/realtime/RealtimeSettings.h"
#include "engine/realtime/RelayConnection.h"
#include "engine/realtime/RelayTicket.h"
#include "engine/realtime/ReplicatedObjects.h"
#include "engine/realtime/SessionBehaviour.h"
#include "engine/text/Utf8.h"
#include "engine/voice/SessionVoiceClient.h"

namespace Zorvan {

namespace {

// After a long frame the ticks give up catching up.
constexpr int MostTicksOfFrame = 8;
// Whoever owns a place comes in however full it is.
constexpr std::size_t MostPlayers = 2 * RelayLimits::PlayersOfSession;

// Names hang over heads and stand in lists, where one as long as a book would hold up the frame.
Messages::Identity Shortened(Messages::Identity who) {
  for (std::string* text : {&who.UserId, &who.CharacterId, &who.Name})
    *text = Utf8::Utf16Substring(*text, 0, RelayLimits::NameBytes);
  return who;
}

}  // namespace

SessionRunner* SessionRunner::Create(SceneObject* parent) {
  SceneObject* object = SceneObject::Create("SessionRunner", parent);
  SessionRunner* runner = object->Add<SessionRunner>();
  SessionVoiceClient::AddTo(*runner);
  return runner;
}

SessionRunner::SessionRunner() : _objects(std::make_unique<ReplicatedObjects>(*this)) {}

// Defaulted here, where ReplicatedObjects is a complete type; with the header's forward
// declaration alone, unique_ptr could not delete it.
SessionRunner::~SessionRunner() = default;

void SessionRunner::OnCreate() {
  using Runners = std::vector<Ref<SessionRunner>>;
  // The frame hook is registered together with the list and not by each runner, so one callback
  // serves them all.
  static AppStatic<Runners> runners([] {
    App::Current().OnPhase(FramePhase::NetworkState, [] {
      std::erase(*runners, nullptr);
      // Walks a copy, because a frame may create a runner, whose OnCreate appends to the list and
      // would invalidate the iteration. One that is destroyed meanwhile reads as null and is
      // skipped.
      for (const Ref<SessionRunner>& runner : Runners(*runners)) {
        if (runner) runner->RunFrame();
      }
    });
    return Runners();
  });
  runners->push_back(this);
  // The runner's own times, _nextTick and _nextSign among them, are seconds counted from here.
  _createdAt = App::Current().Time().RealTime();
}

// Whoever would be told is about to go, and must not start to join again.
void SessionRunner::OnAppQuitting() {
  _callbacks = nullptr;
  if (_connection) _connection->Close();
}

void SessionRunner::OnDestroyed() {
  // Cleared before Shutdown, so a runner whose object is destroyed from outside leaves its session
  // without telling OnShutdown. After a Shutdown of its own, the call below returns at once.
  _callbacks = nullptr;
  if (!App::Current().IsQuitting()) Shutdown();
}

void SessionRunner::AddBehaviour(SessionBehaviour* behaviour) {
  // StartGameAsync may find children that were added by hand or by an earlier start; listed twice,
  // they would get each hook and call twice.
  if (behaviour->Runner() == this) return;
  behaviour->_runner = this;
  _behaviours.push_back(behaviour);
}

Task<SessionShutdownReason> SessionRunner::JoinSessionLobbyAsync(std::string lobby,
                                                                 AuthenticationValues values,
                                                                 CancelToken token) {
  return EnterAsync(
      std::move(values),
      [lobby](std::string ticket) {
        return Messages::EnterLobby{std::move(ticket), lobby};
      },
      token);
}

Task<SessionShutdownReason> SessionRunner::StartGameAsync(StartGameArgs args, CancelToken token) {
  for (SessionBehaviour* behaviour : Owner()->AllInChildren<SessionBehaviour>(true)) {
    AddBehaviour(behaviour);
  }
  return EnterAsync(
      args.AuthValues,
      [args](std::string ticket) {
        return Messages::JoinSession{std::move(ticket), args.CustomLobbyName,
                                     args.SessionName,  args.PlayerCount,
                                     args.Properties,   !args.DisableClientSessionCreation};
      },
      token);
}

Task<SessionShutdownReason> SessionRunner::EnterAsync(AuthenticationValues values,
                                                      Greeting greeting, CancelToken token) {
  if (IsShutdown()) throw std::logic_error("a runner that was shut down can't be used again");
  // A runner in a lobby gets past this, since LobbyEntered empties _entry and sets no session.
  // Canceling the token does not empty _entry, so until the relay has answered, another start
  // still gets AlreadyRunning.
  if (_entry || IsJoined()) co_return SessionShutdownReason::AlreadyRunning;
  token.ThrowIfCanceled();
  // Taken before the greeting starts, because a refusal that comes at once empties _entry through
  // Shutdown, while this task still receives the result.
  const Task<SessionShutdownReason> answer = _entry.emplace(token).GetTask();
  GreetAsync(std::move(values), std::move(greeting)).Forget();
  co_return co_await answer;
}

Task<> SessionRunner::GreetAsync(AuthenticationValues values, Greeting greeting) {
  const RelayTicket ticket = co_await RelayTicket::RequestAsync(
      RealtimeSettings::Current().SessionAppId, std::move(values), LifeToken());
  // The runner may have been shut down during the wait for the ticket, and must not open a
  // connection after that.
  if (IsShutdown()) co_return;
  if (ticket.Refusal != SessionShutdownReason::Ok) co_return Shutdown(ticket.Refusal);
  // After a lobby the connection is already there, and the session's greeting goes over it with
  // the code of a new ticket.
  if (!_connection) _connection = std::make_shared<RelayConnection>(ticket);
  _connection->Send(greeting(ticket.Code));
}

// The order matters. Flush comes while IsJoined still lets Send through. Setting the reason then
// stops further sends and makes a nested Shutdown, from a callback or from OnDestroyed, return at
// once. OnShutdown is told before Destroy, because OnDestroyed clears the callbacks.
void SessionRunner::Shutdown(SessionShutdownReason reason) {
  if (IsShutdown()) return;
  _objects->Flush();
  _shutdownReason = reason;
  if (_connection) _connection->Close();
  _objects->EndAll();
  _voiceMessages.Complete();
  Tell([&](ISessionCallbacks& callbacks) { callbacks.OnShutdown(*this, reason); });
  Destroy(Owner());
  // An entry that an orderly leave cut short has not succeeded either.
  if (_entry && reason == SessionShutdownReason::Ok) std::exchange(_entry, {})->TrySetCanceled();
  // Any reason but Ok reaches the waiting caller as the result. After the cancellation above
  // _entry is empty, and this does nothing.
  EndEntry(reason);
}

double SessionRunner::RoundTripTime() const {
  return _connection && !IsShutdown() ? _connection->RoundTrip() : 0;
}

std::vector<PlayerRef> SessionRunner::ActivePlayers() const {
  std::vector<PlayerRef> players;
  for (const auto& [id, player] : _players) players.push_back(id);
  return players;
}

Messages::Identity SessionRunner::IdentityOf(PlayerRef player) const {
  const auto found = _players.find(player);
  return found == _players.end() ? Messages::Identity() : found->second.Who;
}

Task<Ref<ReplicatedObject>> SessionRunner::SpawnAsync(const std::string& templateKey,
                                                      const SpawnOptions& options,
                                                      CancelToken token) {
  if (!IsJoined() || token.IsCanceled()) return Task<Ref<ReplicatedObject>>::FromCanceled();
  return _objects->SpawnAsync(templateKey, options, token);
}

void SessionRunner::Despawn(ReplicatedObject* object, bool allowPredicted) {
  if (object) _objects->Despawn(*object, allowPredicted);
}

ReplicatedObject* SessionRunner::FindObject(ReplicatedObjectId id) const {
  return _objects->Find(id);
}

std::vector<Ref<ReplicatedObject>> SessionRunner::Objects() const {
  return _objects->All();
}

void SessionRunner::SetPlayerObject(ReplicatedObject* object) {
  if (!IsJoined()) return;
  // Applied here as well as sent, so GetPlayerObject need not wait for the relay. Null travels as
  // id 0, which is also what a player has who never named an object.
  const Messages::PlayerObject named{_localPlayer, object ? object->Id() : 0};
  On(named);
  Send(named);
}

ReplicatedObject* SessionRunner::GetPlayerObject(PlayerRef player) const {
  const auto found = _players.find(player);
  // Only the id is stored and it is looked up on each call, so a player may be known to have an
  // object before that object exists here.
  return found == _players.end() ? nullptr : FindObject(found->second.Object);
}

void SessionRunner::Send(const Messages::ToRelay& message) {
  // Outside a session the message is dropped silently. Greetings have to go out before there is a
  // session, so GreetAsync hands them to the connection directly.
  if (!IsJoined()) return;
  const bool isPoses = std::holds_alternative<Messages::Poses>(message);
  _connection->Send(message, isPoses ? Delivery::Unreliable : Delivery::Reliable);
}

void SessionRunner::SendState(ReplicatedObject& object) {
  if (IsJoined()) _objects->Flush(object);
}

void SessionRunner::RunFrame() {
  if (!_connection || App::Current().IsQuitting()) return;
  const double now = App::Current().Time().RealTime() - _createdAt;
  _objects->BeginFrame(now);
  _connection->SendWaiting();
  Receive();
  // In a lobby the frame ends here, without signs of life or ticks. Receive may also have just
  // joined the session or shut the runner down, so this can't be asked before it.
  if (!IsJoined()) return;
  GiveSignOfLife(now);
  RunTicks(now);
  ForEachBehaviour(&SessionBehaviour::OnRender);
  _objects->Render();
}

void SessionRunner::Receive() {
  while (const auto message = _connection->Next()) {
    RunGuarded([&] {
      std::visit(
          [&](const auto& content) {
            // Chosen at compile time: first the kinds with an On here, then those that the objects
            // take, and whatever is left goes to voice. A new kind of message without an On
            // therefore ends up in the voice stream without a compile error.
            if constexpr (requires { this->On(content); }) {
              On(content);
            } else if constexpr (requires { _objects->On(content); }) {
              // The loop goes on draining the queue after a message has shut the runner down, and
              // what follows must no longer reach the objects.
              if (IsJoined()) _objects->On(content);
            } else {
              _voiceMessages.Publish(*message);
            }
          },
          *message);
    });
  }
  // Asked only once the queue is empty, so a refusal that came in before the loss gives the
  // reason, not the loss itself.
  if (!IsShutdown() && _connection->IsLost()) OnConnectionLost();
}

// From a frame, because an app whose connection lives on while it runs none can serve nobody.
void SessionRunner::GiveSignOfLife(double now) {
  if (now < _nextSign) return;
  // Counted from now and not from the time that was due, so a long pause is followed by one sign
  // and not by a burst.
  _nextSign = now + RelayLimits::SignSeconds;
  Send(Messages::SignOfLife{});
}

void SessionRunner::OnConnectionLost() {
  // During an entry the loss is the answer to it. Later, OnDisconnectedFromServer is told first
  // and OnShutdown second; if the first callback already shuts the runner down, the second reason
  // has no effect.
  if (_entry) return Shutdown(SessionShutdownReason::ConnectionTimeout);
  Tell([&](ISessionCallbacks& callbacks) { callbacks.OnDisconnectedFromServer(*this); });
  Shutdown(SessionShutdownReason::CloudTimeout);
}

void SessionRunner::RunTicks(double now) {
  // Frames that add up to a tick may fall a hair short of it.
  now += 1e-6;
  if (now < _nextTick) return;
  // With T for TickSeconds: if the next tick is 20 T overdue, it moves up to now - 7 T, so at most
  // 8 ticks run and the older ones are skipped for good. If it is 2.5 T overdue, nothing moves: 3
  // ticks run, and the next is due in 0.5 T.
  _nextTick = std::max(_nextTick, now - (MostTicksOfFrame - 1) * RelayLimits::TickSeconds);
  for (; _nextTick <= now; _nextTick += RelayLimits::TickSeconds) {
    ForEachBehaviour(&SessionBehaviour::OnNetworkTick);
    _objects->Tick();
  }
  // One flush follows the ticks, however many ran. A frame without a due tick returns before it,
  // so what was written in between waits, unless SendState sends it.
  _objects->Flush();
}

void SessionRunner::ForEachBehaviour(void (SessionBehaviour::*hook)()) {
  // Goes by index, because a hook may add a behaviour and so move the vector's storage; the new
  // one still gets its turn in this round.
  for (std::size_t i = 0; i < _behaviours.size() && IsJoined(); ++i) {
    if (SessionBehaviour* behaviour = _behaviours[i]) RunGuarded([&] { (behaviour->*hook)(); });
  }
}

void SessionRunner::EndEntry(SessionShutdownReason result) {
  // _entry is emptied before the result is set, so whatever runs in response can already start the
  // next entry, as from the lobby into a session.
  if (_entry) std::exchange(_entry, {})->TrySetResult(result);
}

template <class F>
void SessionRunner::Tell(F notice) {
  if (_callbacks) RunGuarded([&] { notice(*_callbacks); });
}

void SessionRunner::On(const Messages::Refused& refusal) {
  // With Ok, Shutdown would take the refusal for an orderly leave and cancel the entry instead of
  // answering it.
  const bool isReason = refusal.Reason != SessionShutdownReason::Ok;
  Shutdown(isReason ? refusal.Reason : SessionShutdownReason::Error);
}

void SessionRunner::On(const Messages::LobbyEntered&) {
  EndEntry(SessionShutdownReason::Ok);
}

void SessionRunner::On(const Messages::SessionList& list) {
  Tell([&](ISessionCallbacks& callbacks) { callbacks.OnSessionListUpdated(*this, list.Sessions); });
}

// Makes IsJoined true, so objects and ticks are already served, but the entry stays open until the
// local player's own PlayerJoined.
void SessionRunner::On(const Messages::Welcome& welcome) {
  if (IsJoined()) return;
  _session = welcome.Session;
  _localPlayer = welcome.Player;
  _master = welcome.Master;
  for (const auto& joined : welcome.Players) _players[joined.Player].Who = Shortened(joined.Who);
  // Otherwise the time since the runner was created, waiting and lobby included, would count as
  // overdue ticks.
  _nextTick = App::Current().Time().RealTime() - _createdAt;
}

void SessionRunner::On(const Messages::PlayerJoined& joined) {
  // A player whom Welcome has listed passes even when the map is full; if the local player were
  // turned away here, its entry would not end.
  if (!_players.contains(joined.Player) && _players.size() >= MostPlayers) return;
  _players[joined.Player].Who = Shortened(joined.Who);
  // Taken from the map, so a repeated join does not raise the count.
  _session.PlayerCount = static_cast<std::int32_t>(_players.size());
  const bool isMe = joined.Player == _localPlayer;
  if (SessionVoiceClient* voice = Get<SessionVoiceClient>(); voice && isMe) voice->Join();
  Tell([&](ISessionCallbacks& callbacks) { callbacks.OnPlayerJoined(*this, joined.Player); });
  // Comes after OnPlayerJoined, so the callback has run before the caller of StartGameAsync gets
  // its answer.
  if (isMe) EndEntry(SessionShutdownReason::Ok);
}

void SessionRunner::On(const Messages::IdentityChanged& change) {
  const auto found = _players.find(change.Player);
  if (found == _players.end()) return;
  found->second.Who = Shortened(change.Who);
  // Told after the new identity is stored, so the objects can already read it through IdentityOf.
  _objects->OnIdentityChanged(change.Player);
}

void SessionRunner::On(const Messages::MasterChanged& change) {
  // Stores the new master and compares the former one with it, so a repeated message is not told
  // again.
  if (std::exchange(_master, change.Player) == change.Player) return;
  Tell([&](ISessionCallbacks& callbacks) { callbacks.OnMasterClientChanged(*this, _master); });
}

void SessionRunner::On(const Messages::PlayerLeft& left) {
  // The player is gone before the callback runs: inside OnPlayerLeft, IdentityOf gives an empty
  // identity for it, and ActivePlayers leaves it out.
  if (!_players.erase(left.Player)) return;
  _session.PlayerCount = static_cast<std::int32_t>(_players.size());
  Tell([&](ISessionCallbacks& callbacks) { callbacks.OnPlayerLeft(*this, left.Player); });
}

void SessionRunner::On(const Messages::PlayerObject& named) {
  if (const auto found = _players.find(named.Player); found != _players.end()) {
    found->second.Object = named.Object;
  }
}

void SessionRunner::On(const Messages::RemoteCall& call) {
  // Object 0 addresses the session itself. Such a call is offered to each behaviour, which picks
  // out its own by name and target.
  if (call.Object != 0) return _objects->On(call);
  for (std::size_t i = 0; i < _behaviours.size() && IsJoined(); ++i) {
    if (_behaviours[i]) _behaviours[i]->Receive(call);
  }
}

}  // namespace Zorvan
