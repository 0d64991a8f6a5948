#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/realtime/PlayerRef.h"
#include "engine/realtime/SessionInfo.h"
#include "engine/realtime/SessionShutdownReason.h"
#include "engine/realtime/protocol/Wire.h"

namespace Zorvan {

// All that travels between an app and the relay, one message a packet. Where a message that goes
// both ways names its sender, the relay fills that in. A change here needs a new ProtocolVersion.
namespace Messages {

struct EnterLobby {
  std::string Ticket, Lobby;
  WIRE_FIELDS(Ticket, Lobby);
};

struct LobbyEntered {
  WIRE_FIELDS();
};

struct SessionList {
  std::vector<SessionInfo> Sessions;
  WIRE_FIELDS(Sessions);
};

struct JoinSession {
  std::string Ticket, Lobby, Name;
  std::int32_t MaxPlayers = 0;
  SessionPropertyMap Properties;
  bool MayCreate = true;
  WIRE_FIELDS(Ticket, Lobby, Name, MaxPlayers, Properties, MayCreate);
};

// The last message of its connection.
struct Refused {
  SessionShutdownReason Reason = SessionShutdownReason::Error;
  WIRE_FIELDS(Reason);
};

// Who somebody is: the city's word, whatever they say themselves.
struct Identity {
  std::string UserId;
  std::string CharacterId = {};
  std::string Name = {};
  // Rights and marks, in the app's own bits.
  std::int32_t Marks = 0;
  WIRE_FIELDS(UserId, CharacterId, Name, Marks);

  bool operator==(const Identity&) const = default;
};

struct PlayerJoined {
  PlayerRef Player = NoPlayer;
  Identity Who;
  WIRE_FIELDS(Player, Who);
};

// The city vouches for something else from here on, such as a new name.
struct IdentityChanged {
  PlayerRef Player = NoPlayer;
  Identity Who;
  WIRE_FIELDS(Player, Who);
};

// The session's objects follow, and then the joiner's own PlayerJoined.
struct Welcome {
  PlayerRef Player = NoPlayer;
  SessionInfo Session;
  std::vector<PlayerJoined> Players = {};
  PlayerRef Master = NoPlayer;
  WIRE_FIELDS(Player, Session, Players, Master);
};

// From an app's frames. Whoever gives no sign for a while is away, and hands over.
struct SignOfLife {
  WIRE_FIELDS();
};

struct MasterChanged {
  PlayerRef Player = NoPlayer;
  WIRE_FIELDS(Player);
};

struct PlayerLeft {
  PlayerRef Player = NoPlayer;
  WIRE_FIELDS(Player);
};

// A slot is one property, or one element of an array. The relay keeps its bytes unread.
struct ObjectDescription {
  std::string Template;
  bool IsShared = false;
  Vector3 Position;
  Quaternion Rotation;
  PlayerRef InputAuthority = NoPlayer;
  std::vector<std::string> Slots;
  WIRE_FIELDS(Template, IsShared, Position, Rotation, InputAuthority, Slots);
};

struct Spawn {
  std::uint32_t Request = 0;
  // Only if the session has no such object yet.
  bool IsUnique = false;
  ObjectDescription Description;
  WIRE_FIELDS(Request, IsUnique, Description);
};

struct SpawnAnswer {
  std::uint32_t Request = 0;
  // 0 when refused.
  ReplicatedObjectId Object = 0;
  bool IsNew = false;
  WIRE_FIELDS(Request, Object, IsNew);
};

struct Spawned {
  ReplicatedObjectId Object = 0;
  PlayerRef Authority = NoPlayer;
  ObjectDescription Description;
  // How often it has been given to somebody.
  std::uint32_t Grant = 0;
  WIRE_FIELDS(Object, Authority, Description, Grant);
};

struct Despawn {
  ReplicatedObjectId Object = 0;
  WIRE_FIELDS(Object);
};

struct SlotValue {
  std::uint16_t Slot = 0;
  std::string Bytes;
  WIRE_FIELDS(Slot, Bytes);
};

struct State {
  PlayerRef Writer = NoPlayer;
  // Milliseconds on the writer's clock.
  std::uint32_t Time = 0;
  ReplicatedObjectId Object = 0;
  std::vector<SlotValue> Values;
  // By which the writer holds it. Whoever has lost the object and got it back, and has heard of
  // neither, doesn't know what was written in between.
  std::uint32_t Grant = 0;
  WIRE_FIELDS(Writer, Time, Object, Values, Grant);
};

// Unreliable: states that the next tick will replace anyway.
struct Poses {
  std::vector<State> States;
  WIRE_FIELDS(States);
};

struct RequestAuthority {
  ReplicatedObjectId Object = 0;
  // Comes back with the answer. What was written before the question has been judged by then.
  std::uint32_t Question = 0;
  // The next one waits until the asker has changed something and asked again.
  bool IsForChange = false;
  WIRE_FIELDS(Object, Question, IsForChange);
};

struct AuthorityChanged {
  ReplicatedObjectId Object = 0;
  PlayerRef Authority = NoPlayer;
  // For the former holder, whose last writes may have come too late.
  std::vector<std::string> Slots = {};
  // The new holder's latest; 0 when they get it unasked.
  std::uint32_t Question = 0;
  std::uint32_t Grant = 0;
  WIRE_FIELDS(Object, Authority, Slots, Question, Grant);
};

// To one who may not have it now.
struct AuthorityRefused {
  ReplicatedObjectId Object = 0;
  std::uint32_t Question = 0;
  WIRE_FIELDS(Object, Question);
};

// From a holder who has got it too late to use it.
struct ReturnAuthority {
  ReplicatedObjectId Object = 0;
  WIRE_FIELDS(Object);
};

struct InputAuthority {
  ReplicatedObjectId Object = 0;
  PlayerRef Player = NoPlayer;
  WIRE_FIELDS(Object, Player);
};

struct PlayerObject {
  PlayerRef Player = NoPlayer;
  ReplicatedObjectId Object = 0;
  WIRE_FIELDS(Player, Object);
};

struct RemoteCall {
  PlayerRef Sender = NoPlayer;
  // 0 for a call to the whole session.
  ReplicatedObjectId Object = 0;
  std::uint16_t Behaviour = 0;
  std::uint32_t NameHash = 0;
  RpcTarget Target = RpcTarget::Others;
  std::string Arguments;
  // What people will read. It has a place of its own because the relay reads it too.
  std::string Speech = {};
  WIRE_FIELDS(Sender, Object, Behaviour, NameHash, Target, Arguments, Speech);
};

struct JoinVoice {
  // Empty: on the strength of the session's own.
  std::string Ticket;
  WIRE_FIELDS(Ticket);
};

struct VoiceJoined {
  WIRE_FIELDS();
};

// A member has one voice; a new one ends the old.
struct VoiceBegan {
  PlayerRef Player = NoPlayer;
  std::uint8_t Stream = 0;
  bool IsStereo = false;
  std::uint32_t UserData = 0;
  WIRE_FIELDS(Player, Stream, IsStereo, UserData);
};

struct VoiceEnded {
  PlayerRef Player = NoPlayer;
  WIRE_FIELDS(Player);
};

// Unreliable.
struct VoiceFrame {
  PlayerRef Player = NoPlayer;
  std::uint8_t Stream = 0;
  std::uint8_t Group = 0;
  // Counts the frames that were sent, and starts over at 256.
  std::uint8_t Sequence = 0;
  std::string Sound;
  WIRE_FIELDS(Player, Stream, Group, Sequence, Sound);
};

struct ListenToGroup {
  std::uint8_t Group = 0;
  bool IsOn = false;
  WIRE_FIELDS(Group, IsOn);
};

struct ConnectChat {
  std::string Ticket;
  WIRE_FIELDS(Ticket);
};

struct ChatConnected {
  WIRE_FIELDS();
};

struct Subscribe {
  std::string Channel;
  // How many old messages; -1 for all.
  std::int32_t History = 0;
  // Only what came after the line of this number.
  std::uint64_t After = 0;
  WIRE_FIELDS(Channel, History, After);
};

struct Subscribed {
  std::string Channel;
  bool IsAccepted = false;
  bool PublishSubscribers = false;
  std::vector<std::string> Subscribers = {};
  WIRE_FIELDS(Channel, IsAccepted, PublishSubscribers, Subscribers);
};

struct Unsubscribe {
  std::string Channel;
  WIRE_FIELDS(Channel);
};

struct SubscriberChanged {
  std::string Channel, UserId;
  bool IsSubscribed = false;
  WIRE_FIELDS(Channel, UserId, IsSubscribed);
};

struct ChatLine {
  std::string Channel, Sender, Text;
  bool IsForwarded = false;
  // From the relay: each line has a greater one than all before it, also after a restart.
  std::uint64_t Number = 0;
  WIRE_FIELDS(Channel, Sender, Text, IsForwarded, Number);
};

using ToRelay = std::variant<EnterLobby, JoinSession, SignOfLife, Spawn, Despawn, State, Poses,
                             RequestAuthority, ReturnAuthority, InputAuthority, PlayerObject,
                             RemoteCall, JoinVoice, VoiceBegan, VoiceEnded, VoiceFrame,
                             ListenToGroup, ConnectChat, Subscribe, Unsubscribe, ChatLine>;

using FromRelay =
    std::variant<Refused, LobbyEntered, SessionList, Welcome, PlayerJoined, IdentityChanged,
                 PlayerLeft, MasterChanged, SpawnAnswer, Spawned, Despawn, State, Poses,
                 AuthorityChanged, InputAuthority, PlayerObject, RemoteCall, VoiceJoined,
                 VoiceBegan, VoiceEnded, VoiceFrame, ChatConnected, Subscribed, Unsubscribe,
                 SubscriberChanged, ChatLine, AuthorityRefused>;

std::string Encode(const ToRelay& message);
std::string EncodeAnswer(const FromRelay& message);
// None for a malformed packet.
std::optional<ToRelay> Decode(std::string_view packet);
std::optional<FromRelay> DecodeAnswer(std::string_view packet);

// As few batches as hold the states, each of them within one datagram.
std::vector<Poses> InBatches(std::vector<State> states);
// Whether the state is small enough for a batch.
bool FitsBatch(const State& state);

}  // namespace Messages

}  // namespace Zorvan
