#pragma once

#include <bitset>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "city/relay/KnownSwitches.h"
#include "city/relay/MasterDuties.h"
#include "city/relay/RelayMember.h"
#include "city/relay/TemplateRules.h"

namespace Zorvan {

class ChatRules;
class UnseenTimes;

// One session: its players, their objects and their voices. Whatever comes from one who may not do
// it is dropped without a word, because an honest app can be a moment behind.
//
// Whoever gives no sign of life is away: minimised, asleep, at a web page. The master's role and
// the shared objects go to somebody awake, and the objects come back with their holder, unless
// somebody has asked for them meanwhile. A master who is there and does nothing loses the role too.
class RelaySession {
 public:
  RelaySession(std::string realm, std::string lobby, SessionInfo info, const ChatRules& rules,
               UnseenTimes& unseen, double now);
  RelaySession(const RelaySession&) = delete;

  const std::string& Realm() const { return _realm; }
  const std::string& Lobby() const { return _lobby; }
  const SessionInfo& Info() const { return _info; }
  SessionPropertyMap& Properties() { return _info.Properties; }
  bool IsAt(std::string_view place) const;
  bool HasSeatFor(const RelayMember& joiner) const {
    return _info.PlayerCount < _info.MaxPlayers || joiner.Admitted->HasOwnSeat;
  }
  // Whoever has had no body for long makes room in a full place; none if all are seen, or have just
  // come.
  RelayMember* WhoMakesRoomFor(const RelayMember& joiner) const;
  RelayMember* FindUser(std::string_view userId) const;
  int CountFriendsOf(const RelayMember& joiner) const;
  bool IsMaster(const RelayMember& member) const { return member.Player == _master; }
  double Now() const { return _now; }
  // Of the first object of that template; empty without one.
  TemplateRules::Slots SlotsOf(std::string_view templateKey) const;
  bool HasBody(std::string_view characterId) const;
  // Whether the others meet this member: not while it loads, nor if it hides.
  bool Shows(const RelayMember& member) const;

  // It may be in the place of another one, who goes now.
  void Add(RelayMember& member, const RelayMember* leaver = nullptr);
  void Remove(RelayMember& member);
  void JoinVoice(RelayMember& member);
  // The city vouches for something new.
  void TellIdentity(const RelayMember& member);
  // Sends the poses that have come since the last tick, and sees who has fallen asleep.
  void Tick(double now);

  // What somebody has brought along, besides their body.
  struct Thing {
    ReplicatedObjectId Id;
    // A user.
    std::string Owner;
    std::size_t Size;
  };
  std::vector<Thing> Things() const;
  void TakeAway(ReplicatedObjectId thing);

  void On(RelayMember& from, Messages::SignOfLife&);
  void On(RelayMember& from, Messages::Spawn& spawn);
  void On(RelayMember& from, Messages::Despawn& despawn);
  void On(RelayMember& from, Messages::State& state);
  void On(RelayMember& from, Messages::Poses& poses);
  void On(RelayMember& from, Messages::RequestAuthority& request);
  void On(RelayMember& from, Messages::ReturnAuthority& back);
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
    double LastSign;
    bool IsAway = false;
    // When they last left the others waiting as the master.
    double IdleAt = 0;
    ReplicatedObjectId Object = 0;
    bool HasJoinedVoice = false;
    std::optional<Messages::VoiceBegan> Voice = {};
    std::bitset<256> Groups = 1;
  };
  struct Asker {
    PlayerRef Player;
    std::uint32_t Question;
    bool IsForChange;
  };
  struct KeptObject {
    const TemplateRules* Rules;
    Messages::Spawned Spawned;
    // A user's id: leaving and coming back gives nobody a new share.
    std::string Spawner;
    // When each slot was written, so that a late pose does not undo a newer one.
    std::vector<std::uint32_t> Times;
    std::size_t Bytes;
    // From whom its holder has it, and whether only until that one is awake again.
    PlayerRef Former = NoPlayer;
    bool IsLent = false;
    double GivenAt = 0;
    // Its holder is changing it, and has not asked again.
    bool IsInUse = false;
    // Who has asked for it, one after the other.
    std::vector<Asker> Waiting = {};
    // Of a body: the thing that it may use by the master's word, until it has got up.
    std::int32_t Granted = 0;
  };

  const TemplateRules& RulesOf(std::string_view templateKey) const;
  KeptObject* Find(ReplicatedObjectId id);
  KeptObject* FindHeld(const RelayMember& holder, ReplicatedObjectId id);
  static bool MaySpawn(const RelayMember& spawner, const TemplateRules& rules,
                       const Messages::ObjectDescription& object);
  // Of what one member may bring along.
  bool IsWithinPart(const RelayMember& spawner, const TemplateRules& rules, bool isShared) const;
  // For so much more of this user's. False if nobody has more than they would have then.
  bool MakeRoom(const std::string& user, std::size_t size);
  bool Keep(RelayMember& from, Messages::State& state);
  static bool IsWithinRules(const RelayMember& from, const KeptObject& object,
                            const Messages::State& state);
  static bool MayCallOthers(const RelayMember& from, const KeptObject& object);
  // With a body that the others see, unless the player may hide.
  bool IsThere(const Player& player) const;
  void FollowBody(PlayerRef player);
  void ReleaseObjectsOf(PlayerRef player);
  bool IsAwake(PlayerRef player) const;
  // Of calls to the whole session.
  bool MayCallSession(const RelayMember& from, Messages::RemoteCall& call);
  bool MayAnswer(const RelayMember& from, const MasterDuties::Word& answer);
  // False for what others use, and for what nobody needs to hear.
  bool HearSwitch(const RelayMember& from, const MasterDuties::Word& word,
                  Messages::RemoteCall& call);
  // After a restart, from those who are back.
  void RestoreSwitches(const RelayMember& from, ReplicatedObjectId body,
                       const Messages::RemoteCall& call);
  void TellSwitches(PlayerRef player, ReplicatedObjectId body);
  MasterDuties::Seat SeatOf(ReplicatedObjectId asker, std::int32_t thing) const;
  static std::int32_t ThingUsedBy(const KeptObject& object);
  void CheckMaster();
  // A newcomer hears of the master in its Welcome.
  void ChooseMaster(PlayerRef newcomer = NoPlayer);
  PlayerRef FindHeir() const;
  void Appoint(PlayerRef master, PlayerRef newcomer = NoPlayer);
  void HandOver();
  // To the master, in the place of one who sleeps or has left; to nobody if they may not have it.
  void PassOn(KeptObject& object);
  void Give(KeptObject& object, PlayerRef to);
  void GiveToNext(KeptObject& object);
  void SendTo(PlayerRef player, const Messages::FromRelay& message);
  void SendToAll(const Messages::FromRelay& message, PlayerRef except = NoPlayer,
                 Delivery delivery = Delivery::Reliable);
  void SendToListeners(const Messages::FromRelay& message, PlayerRef speaker, std::uint8_t group,
                       Delivery delivery);

  std::string _realm, _lobby;
  SessionInfo _info;
  const ChatRules& _chatRules;
  UnseenTimes& _unseen;
  const std::map<std::string_view, TemplateRules> _rules;
  double _now;
  double _nextHandOver = 0;
  PlayerRef _master = NoPlayer;
  MasterDuties _duties;
  KnownSwitches _switches;
  std::map<PlayerRef, Player> _players;
  std::map<ReplicatedObjectId, KeptObject> _objects;
  std::vector<Messages::State> _poses;
  // Somebody's thing has, since the last tick.
  bool _hasGrown = false;
  // Something that may decide from when on the master has to go on with a thing of the place.
  bool _hasMoved = false;
  double _masterAwaitedFrom = INFINITY;
  PlayerRef _lastPlayer = 0;
  ReplicatedObjectId _lastObject = 0;
};

}  // namespace Zorvan
