#include "city/relay/RelaySession.h"

#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

constexpr int MostObjectsOfMember = 32;
// These stay when their spawner goes, so they are bounded for the session too.
constexpr int MostSharedObjects = 128;

}  // namespace

RelaySession::RelaySession(std::string realm, std::string lobby, SessionInfo info)
    : _realm(std::move(realm)), _lobby(std::move(lobby)), _info(std::move(info)) {}

void RelaySession::Add(RelayMember& member) {
  member.Session = this;
  member.Player = ++_lastPlayer;
  _players[member.Player] = {&member};
  ++_info.PlayerCount;
  Messages::Welcome welcome{member.Player, _info};
  for (const auto& [id, player] : _players) {
    const Admission& who = *player.Member->Admitted;
    welcome.Players.push_back(
        {id, who.UserId, who.CharacterId, who.IsGameMaster || !who.ModeratedChannels.empty()});
  }
  member.Send(welcome);
  for (const auto& [id, object] : _objects) member.Send(object.Spawned);
  for (const auto& [id, player] : _players) {
    if (player.Object != 0) member.Send(Messages::PlayerObject{id, player.Object});
  }
  SendToAll(welcome.Players.back());
}

void RelaySession::Remove(RelayMember& member) {
  Messages::VoiceEnded ended;
  On(member, ended);
  _players.erase(member.Player);
  --_info.PlayerCount;
  member.Session = nullptr;
  ReleaseObjectsOf(member.Player);
  SendToAll(Messages::PlayerLeft{member.Player});
}

void RelaySession::JoinVoice(RelayMember& member) {
  RefuseUnless(!std::exchange(_players.at(member.Player).HasJoinedVoice, true));
  member.Send(Messages::VoiceJoined{});
  for (const auto& [id, player] : _players) {
    if (player.Voice) member.Send(*player.Voice);
  }
}

void RelaySession::Tick() {
  for (Messages::Poses& batch : Messages::InBatches(std::exchange(_poses, {}))) {
    SendToAll(std::move(batch), NoPlayer, Delivery::Unreliable);
  }
}

void RelaySession::On(RelayMember& from, Messages::Spawn& spawn) {
  Messages::ObjectDescription& description = spawn.Description;
  std::size_t bytes = 0;
  for (const std::string& slot : description.Slots) bytes += slot.size();
  RefuseUnless(description.Template.size() <= RelayLimits::NameBytes &&
               description.Slots.size() <= RelayLimits::SlotsOfObject &&
               bytes <= RelayLimits::ObjectBytes);
  for (const auto& [id, object] : _objects) {
    const Messages::ObjectDescription& other = object.Spawned.Description;
    if (spawn.IsUnique && other.Template == description.Template &&
        other.IsShared == description.IsShared) {
      return from.Send(Messages::SpawnAnswer{spawn.Request, id});
    }
  }
  if (!HasRoomFor(from, description.IsShared)) {
    return from.Send(Messages::SpawnAnswer{spawn.Request});
  }
  const ReplicatedObjectId id = ++_lastObject;
  std::vector<std::uint32_t> times(description.Slots.size());
  _objects[id] = {{id, from.Player, std::move(description)}, from.Player, std::move(times), bytes};
  from.Send(Messages::SpawnAnswer{spawn.Request, id, true});
  SendToAll(_objects[id].Spawned, from.Player);
}

void RelaySession::On(RelayMember& from, Messages::Despawn& despawn) {
  if (FindHeld(from, despawn.Object)) {
    _objects.erase(despawn.Object);
    SendToAll(despawn);
  } else if (const KeptObject* object = Find(despawn.Object)) {
    // The sender may have taken it away already.
    if (from.ReliableBytes.TryTake(object->Bytes)) from.Send(object->Spawned);
  }
}

void RelaySession::On(RelayMember& from, Messages::State& state) {
  if (Keep(from, state)) SendToAll(std::move(state), from.Player);
}

void RelaySession::On(RelayMember& from, Messages::Poses& poses) {
  for (Messages::State& state : poses.States) {
    if (Keep(from, state)) _poses.push_back(std::move(state));
  }
}

void RelaySession::On(RelayMember& from, Messages::RequestAuthority& request) {
  KeptObject* object = Find(request.Object);
  if (!object) return;
  Messages::AuthorityChanged change{request.Object, from.Player};
  const PlayerRef former = object->Spawned.Authority;
  if (former == from.Player) return from.Send(change);
  if (!object->Spawned.Description.IsShared) return;
  // A few bytes must not make the relay send whole objects without end.
  RefuseUnless(from.ReliableBytes.TryTake(object->Bytes));
  object->Spawned.Authority = from.Player;
  std::ranges::fill(object->Times, 0);
  SendToAll(change, former);
  change.Slots = object->Spawned.Description.Slots;
  SendTo(former, change);
}

void RelaySession::On(RelayMember& from, Messages::InputAuthority& change) {
  KeptObject* object = FindHeld(from, change.Object);
  if (!object) return;
  object->Spawned.Description.InputAuthority = change.Player;
  SendToAll(change);
}

void RelaySession::On(RelayMember& from, Messages::PlayerObject& named) {
  if (named.Object != 0 && !FindHeld(from, named.Object)) return;
  named.Player = from.Player;
  _players.at(from.Player).Object = named.Object;
  SendToAll(named, from.Player);
}

void RelaySession::On(RelayMember& from, Messages::RemoteCall& call) {
  RefuseUnless(call.Arguments.size() <= RelayLimits::CallBytes &&
               call.Target <= RpcTarget::Authority);
  call.Sender = from.Player;
  const KeptObject* object = Find(call.Object);
  if (!object && call.Object != 0) return;
  if (call.Target == RpcTarget::Authority) {
    SendTo(object ? object->Spawned.Authority : _players.begin()->first, call);
  } else if (!object || object->Spawned.Description.IsShared || FindHeld(from, call.Object)) {
    SendToAll(call, from.Player);
  }
}

void RelaySession::On(RelayMember& from, Messages::VoiceBegan& began) {
  Player& player = _players.at(from.Player);
  if (!player.HasJoinedVoice) return;
  began.Player = from.Player;
  player.Voice = began;
  SendToListeners(began, from.Player, 0, Delivery::Reliable);
}

void RelaySession::On(RelayMember& from, Messages::VoiceEnded&) {
  if (!std::exchange(_players.at(from.Player).Voice, {})) return;
  SendToListeners(Messages::VoiceEnded{from.Player}, from.Player, 0, Delivery::Reliable);
}

void RelaySession::On(RelayMember& from, Messages::VoiceFrame& frame) {
  RefuseUnless(frame.Sound.size() <= RelayLimits::VoiceFrameBytes);
  if (!_players.at(from.Player).Voice) return;
  frame.Player = from.Player;
  SendToListeners(frame, from.Player, frame.Group, Delivery::Unreliable);
}

void RelaySession::On(RelayMember& from, Messages::ListenToGroup& listen) {
  if (listen.Group != 0) _players.at(from.Player).Groups[listen.Group] = listen.IsOn;
}

RelaySession::KeptObject* RelaySession::Find(ReplicatedObjectId id) {
  const auto found = _objects.find(id);
  return found == _objects.end() ? nullptr : &found->second;
}

RelaySession::KeptObject* RelaySession::FindHeld(const RelayMember& holder, ReplicatedObjectId id) {
  KeptObject* object = Find(id);
  return object && object->Spawned.Authority == holder.Player ? object : nullptr;
}

bool RelaySession::HasRoomFor(const RelayMember& spawner, bool isShared) const {
  int own = 0, shared = 0;
  for (const auto& [id, object] : _objects) {
    own += object.Spawner == spawner.Player;
    shared += object.Spawned.Description.IsShared;
  }
  return own < MostObjectsOfMember && (!isShared || shared < MostSharedObjects);
}

bool RelaySession::Keep(RelayMember& from, Messages::State& state) {
  KeptObject* object = FindHeld(from, state.Object);
  if (!object) return false;
  state.Writer = from.Player;
  std::vector<std::string>& slots = object->Spawned.Description.Slots;
  std::size_t bytes = 0;
  for (const auto& [slot, value] : state.Values) {
    bytes += value.size();
    RefuseUnless(slot < slots.size() && bytes <= RelayLimits::ObjectBytes);
    if (state.Time < object->Times[slot]) continue;
    const std::size_t total = object->Bytes - slots[slot].size() + value.size();
    // One slot may grow before the next shrinks.
    RefuseUnless(total <= 2 * RelayLimits::ObjectBytes);
    object->Bytes = total;
    object->Times[slot] = state.Time;
    slots[slot] = value;
  }
  return true;
}

void RelaySession::ReleaseObjectsOf(PlayerRef player) {
  for (auto entry = _objects.begin(); entry != _objects.end();) {
    Messages::Spawned& object = entry->second.Spawned;
    if (object.Authority == player && !object.Description.IsShared) {
      SendToAll(Messages::Despawn{object.Object});
      entry = _objects.erase(entry);
      continue;
    }
    if (object.Authority == player) {
      object.Authority = NoPlayer;
      SendToAll(Messages::AuthorityChanged{object.Object, NoPlayer});
    }
    if (object.Description.InputAuthority == player) {
      object.Description.InputAuthority = NoPlayer;
      SendToAll(Messages::InputAuthority{object.Object, NoPlayer});
    }
    ++entry;
  }
}

void RelaySession::SendTo(PlayerRef player, const Messages::FromRelay& message) {
  const auto found = _players.find(player);
  if (found != _players.end()) found->second.Member->Send(message);
}

void RelaySession::SendToAll(const Messages::FromRelay& message, PlayerRef except,
                             Delivery delivery) {
  const std::string packet = Messages::EncodeAnswer(message);
  for (const auto& [id, player] : _players) {
    if (id != except) player.Member->Link->Send(packet, delivery);
  }
}

void RelaySession::SendToListeners(const Messages::FromRelay& message, PlayerRef speaker,
                                   std::uint8_t group, Delivery delivery) {
  const std::string packet = Messages::EncodeAnswer(message);
  for (const auto& [id, player] : _players) {
    if (id != speaker && player.HasJoinedVoice && player.Groups[group]) {
      player.Member->Link->Send(packet, delivery);
    }
  }
}

}  // namespace Zorvan
