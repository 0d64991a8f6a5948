#pragma once

#include <bitset>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "city/relay/RelayMember.h"

namespace Zorvan {

// One session: its players, their objects and their voices. Whatever comes from one who may not do
// it is dropped without a word, because an honest app can be a moment behind.
class RelaySession {
 public:
  RelaySession(std::string realm, std::string lobby, SessionInfo info);

  const std::string& Realm() const { return _realm; }
  const std::string& Lobby() const { return _lobby; }
  const SessionInfo& Info() const { return _info; }
  bool IsFull() const { return _info.PlayerCount >= _info.MaxPlayers; }

  void Add(RelayMember& member);
  void Remove(RelayMember& member);
  void JoinVoice(RelayMember& member);
  // Sends the poses that have come since the last tick.
  void Tick();

  void On(RelayMember& from, Messages::Spawn& spawn);
  void On(RelayMember& from, Messages::Despawn& despawn);
  void On(RelayMember& from, Messages::State& state);
  void On(RelayMember& from, Messages::Poses& poses);
  void On(RelayMember& from, Messages::RequestAuthority& request);
  void On(RelayMember& from, Messages::InputAuthority& change);
  void On(RelayMember& from, Messages::PlayerObject& named);
  void On(RelayMember& from, Messages::RemoteCall& call);
  void On(RelayMember& from, Messages::VoiceBegan& began);
  void On(RelayMember& from, Messages::VoiceEnded& ended);
  void On(RelayMember& from, Messages::VoiceFrame& frame);
  void On(RelayMember& from, Messages::ListenToGroup& listen);

 private:
  struct Player {
    RelayMember* Member;
    ReplicatedObjectId Object = 0;
    bool HasJoinedVoice = false;
    std::optional<Messages::VoiceBegan> Voice = {};
    std::bitset<256> Groups = 1;
  };
  struct KeptObject {
    Messages::Spawned Spawned;
    PlayerRef Spawner;
    // When each slot was written, so that a late pose does not undo a newer one.
    std::vector<std::uint32_t> Times;
    std::size_t Bytes;
  };

  KeptObject* Find(ReplicatedObjectId id);
  KeptObject* FindHeld(const RelayMember& holder, ReplicatedObjectId id);
  bool HasRoomFor(const RelayMember& spawner, bool isShared) const;
  bool Keep(RelayMember& from, Messages::State& state);
  void ReleaseObjectsOf(PlayerRef player);
  void SendTo(PlayerRef player, const Messages::FromRelay& message);
  void SendToAll(const Messages::FromRelay& message, PlayerRef except = NoPlayer,
                 Delivery delivery = Delivery::Reliable);
  void SendToListeners(const Messages::FromRelay& message, PlayerRef speaker, std::uint8_t group,
                       Delivery delivery);

  std::string _realm, _lobby;
  SessionInfo _info;
  std::map<PlayerRef, Player> _players;
  std::map<ReplicatedObjectId, KeptObject> _objects;
  std::vector<Messages::State> _poses;
  PlayerRef _lastPlayer = 0;
  ReplicatedObjectId _lastObject = 0;
};

}  // namespace Zorvan
