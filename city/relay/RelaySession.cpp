/*
 * Runs one session: keeps its players and replicated objects, checks what apps send, and passes on
 * what is allowed. Each object has an authority, and Keep takes values from nobody else; after the
 * spawn only Give changes it, and raises Grant so that older writes no longer count. One player is
 * the master, who takes over shared objects of sleepers and leavers and answers requests for
 * seats. Add has to come before a member's messages, since handlers look the sender up in
 * _players. Tick sets the time that everything else goes by.
 */
#include "city/relay/RelaySession.h"

#include "app/realtime/avatars/AvatarSlots.h"
#include "app/realtime/avatars/InteractableStateArgs.h"
#include "city/relay/ChatRules.h"
#include "city/relay/UnseenTimes.h"
#include "engine/core/WhoMakesRoom.h"
#include "engine/realtime/KeptSlots.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// Whatever is not shared counts towards this, a body too.
constexpr int MostPersonalObjects = 4;
// These stay when their spawner goes, so they are bounded for the session too.
constexpr int MostSharedObjectsOfMember = 16;
// Every newcomer has to fetch them all, and a shared one takes a part at least.
constexpr std::size_t MostBytesOfThings = 1 << 20;
// 16384 bytes, so at most 64 shared things fit into a session, however small they are.
constexpr std::size_t BytesOfSharedThing = MostBytesOfThings / 64;
// These have to be fetched too, and make room for nobody. The fullest takes half of it.
constexpr std::size_t MostBytesOfBody = 4 << 10;
// By then a change of whoever has got an object for it has arrived, or never will.
constexpr double UndisturbedSeconds = 2;
constexpr double SecondsBetweenHandOvers = 1;

bool IsOfPlace(const TemplateRules& rules) {
  return rules.Stays == TemplateRules::Stay::Always;
}

// The spawner may choose only with AsSpawned. Otherwise what belongs to the place has to be
// shared, and everything else must not be.
bool IsSharedRightly(const TemplateRules& rules, bool isShared) {
  return rules.Stays == TemplateRules::Stay::AsSpawned || isShared == IsOfPlace(rules);
}

// What somebody has brought along, besides their body.
bool IsThing(const TemplateRules& rules) {
  return !rules.IsBody && !IsOfPlace(rules);
}

std::size_t MostBytesOf(const TemplateRules& rules) {
  return rules.IsBody ? MostBytesOfBody : RelayLimits::ObjectBytes;
}

// Each slot counts with its string object, so that many empty slots are not free. This differs
// from KeptObject's Bytes, which sums up the contents alone. A shared object with a few hundred
// bytes counts as 16384.
std::size_t SizeOf(const Messages::ObjectDescription& object) {
  std::size_t size = 0;
  for (const std::string& slot : object.Slots) size += sizeof slot + slot.size();
  return object.IsShared ? std::max(size, BytesOfSharedThing) : size;
}

bool TellsOfCity(const TemplateRules& rules, const Messages::RemoteCall& call) {
  return std::ranges::any_of(rules.ConfirmedCalls,
                             [&](std::string_view name) { return Crc32(name) == call.NameHash; });
}

}  // namespace

RelaySession::RelaySession(std::string realm, std::string lobby, SessionInfo info,
                           const ChatRules& rules, UnseenTimes& unseen, double now)
    : _realm(std::move(realm)),
      _lobby(std::move(lobby)),
      _info(std::move(info)),
      _chatRules(rules),
      _unseen(unseen),
      _rules(AllTemplateRules(*this)),
      _now(now) {}

// The first player's place stands for the whole session; an empty session is nowhere.
bool RelaySession::IsAt(std::string_view place) const {
  return !_players.empty() && _players.begin()->second.Member->Admitted->Place == place;
}

// Only players without a seat of their own who have been unseen for long can lose their place.
// WhoMakesRoom picks a crowd among them, each player counting 1, and the first one found of that
// crowd goes. If it picks none, the joiner's own crowd is tried. Null means that nobody can make
// room.
RelayMember* RelaySession::WhoMakesRoomFor(const RelayMember& joiner) const {
  std::vector<const Player*> unseen;
  for (const auto& [id, player] : _players) {
    if (!player.Member->Admitted->HasOwnSeat && _unseen.IsLong(*player.Member))
      unseen.push_back(&player);
  }
  const auto crowdOf = [](const Player* player) { return player->Member->Admitted->Crowd; };
  const std::string& own = joiner.Admitted->Crowd;
  const std::string crowd =
      WhoMakesRoom(unseen, own, 0, crowdOf, [](auto) { return 1; }).value_or(own);
  const auto leaver = std::ranges::find(unseen, crowd, crowdOf);
  return leaver == unseen.end() ? nullptr : (*leaver)->Member;
}

RelayMember* RelaySession::FindUser(std::string_view userId) const {
  for (const auto& [id, player] : _players) {
    if (player.Member->Admitted->Who.UserId == userId) return player.Member;
  }
  return nullptr;
}

int RelaySession::CountFriendsOf(const RelayMember& joiner) const {
  const auto& friends = joiner.Admitted->Friends;
  if (!friends) return 0;
  return static_cast<int>(std::ranges::count_if(_players, [&](const auto& player) {
    // The list of friends has to be sorted for this search.
    return std::ranges::binary_search(*friends, player.second.Member->Admitted->Who.CharacterId);
  }));
}

void RelaySession::Add(RelayMember& member, const RelayMember* leaver) {
  member.Session = this;
  member.Player = ++_lastPlayer;
  _players[member.Player] = {&member, _now};
  _unseen.Begin(member, leaver);
  ++_info.PlayerCount;
  // The newcomer is left out of MasterChanged, as the Welcome below already names the master.
  ChooseMaster(member.Player);
  Messages::Welcome welcome{member.Player, _info, {}, _master};
  for (const auto& [id, player] : _players) {
    welcome.Players.push_back({id, player.Member->Admitted->Who});
  }
  member.Send(welcome);
  // Objects go out before the PlayerObject messages that refer to them by id.
  for (const auto& [id, object] : _objects) member.Send(object.Spawned);
  for (const auto& [id, player] : _players) {
    if (player.Object != 0) member.Send(Messages::PlayerObject{id, player.Object});
  }
  // The newcomer has the highest PlayerRef and so is the last in the list.
  SendToAll(welcome.Players.back());
  HandOver();
}

void RelaySession::Remove(RelayMember& member) {
  // Voice ends while the member is still in _players, where the handler looks them up. They are
  // erased before a master is chosen, so that neither the role nor their objects can fall to them
  // again.
  Messages::VoiceEnded ended;
  On(member, ended);
  _unseen.End(member);
  _players.erase(member.Player);
  --_info.PlayerCount;
  member.Session = nullptr;
  // The session ends with the last one.
  if (_players.empty()) return;
  ChooseMaster();
  ReleaseObjectsOf(member.Player);
  SendToAll(Messages::PlayerLeft{member.Player});
}

// Has to be called whenever a player's body may have come or gone, as the time somebody is unseen
// depends on it.
void RelaySession::FollowBody(PlayerRef player) {
  const bool hasBody = std::ranges::any_of(_objects, [player](const auto& entry) {
    return entry.second.Rules->IsBody && entry.second.Spawned.Authority == player;
  });
  _unseen.Show(*_players.at(player).Member, hasBody);
}

void RelaySession::JoinVoice(RelayMember& member) {
  // Joining a second time ends the connection.
  RefuseUnless(!std::exchange(_players.at(member.Player).HasJoinedVoice, true));
  member.Send(Messages::VoiceJoined{});
  // Those who began to speak earlier were announced only to the listeners of that moment, so the
  // newcomer hears of them now.
  for (const auto& [id, player] : _players) {
    if (player.Voice) member.Send(*player.Voice);
  }
}

void RelaySession::TellIdentity(const RelayMember& member) {
  SendToAll(Messages::IdentityChanged{member.Player, member.Admitted->Who});
}

void RelaySession::Tick(double now) {
  _now = now;
  bool hasSleeper = false;
  for (auto& [id, player] : _players) {
    // Only a SignOfLife renews LastSign. Somebody who sends other messages but no such sign still
    // counts as away.
    if (player.IsAway || now - player.LastSign <= RelayLimits::AwaySeconds) continue;
    player.IsAway = hasSleeper = true;
  }
  // The master is chosen before objects are handed over, because they go to the master.
  if (hasSleeper) ChooseMaster();
  if (hasSleeper || now >= _nextHandOver) HandOver();
  CheckMaster();
  // Values written since the last tick may have made things larger than the session can hold. No
  // newcomer needs room here, hence no user and no size.
  if (std::exchange(_hasGrown, false)) MakeRoom({}, 0);
  for (auto& [id, object] : _objects) GiveToNext(object);
  for (Messages::Poses& batch : Messages::InBatches(std::exchange(_poses, {}))) {
    // A batch mixes the poses of several writers, so nobody is left out and writers get their own
    // back too. Writer tells whose each one is.
    SendToAll(std::move(batch), NoPlayer, Delivery::Unreliable);
  }
}

void RelaySession::On(RelayMember& from, Messages::SignOfLife&) {
  Player& player = _players.at(from.Player);
  player.LastSign = _now;
  // The rest is only for somebody who was away: they may become master, get back what was lent in
  // their absence, and then shared objects without an awake holder find one.
  if (!std::exchange(player.IsAway, false)) return;
  ChooseMaster();
  for (auto& [id, object] : _objects) {
    const bool isLender = object.IsLent && object.Former == from.Player;
    // Nodding off again and again must not make the relay send whole objects without end.
    if (isLender && from.Account->ObjectBytes.TryTake(object.Bytes)) Give(object, from.Player);
  }
  HandOver();
}

void RelaySession::On(RelayMember& from, Messages::Spawn& spawn) {
  Messages::ObjectDescription& description = spawn.Description;
  std::size_t bytes = 0;
  for (const std::string& slot : description.Slots) bytes += slot.size();
  // The limit is that of the template asked for, before SeenAs may replace it below.
  RefuseUnless(description.Template.size() <= RelayLimits::NameBytes &&
               description.Slots.size() <= RelayLimits::SlotsOfObject &&
               bytes <= MostBytesOf(RulesOf(description.Template)));
  // The app may not have heard yet that it is muted no longer.
  const char* seenAs = RulesOf(description.Template).SeenAs;
  if (seenAs && !from.MayHide()) description.Template = seenAs;
  const TemplateRules& rules = RulesOf(description.Template);
  for (const auto& [id, object] : _objects) {
    const Messages::ObjectDescription& other = object.Spawned.Description;
    // What is unique or belongs to the place exists once. A second spawner gets the id of the
    // first object, and nothing is created.
    if ((spawn.IsUnique || IsOfPlace(rules)) && other.Template == description.Template &&
        other.IsShared == description.IsShared) {
      return from.Send(Messages::SpawnAnswer{spawn.Request, id});
    }
  }
  const bool isGuest = rules.IsBody && !from.Admitted->IsGameMaster;
  // The order matters: TryTakeBody uses up some of the account's allowance and MakeRoom may take
  // away other things, so both come after the checks that change nothing.
  if (!MaySpawn(from, rules, description) || !IsWithinPart(from, rules, description.IsShared) ||
      (isGuest && !from.Account->TryTakeBody(_realm, _players.size())) ||
      (IsThing(rules) && !MakeRoom(from.Admitted->Who.UserId, SizeOf(description)))) {
    return from.Send(Messages::SpawnAnswer{spawn.Request});
  }
  const ReplicatedObjectId id = ++_lastObject;
  std::vector<std::uint32_t> times(description.Slots.size());
  // The object points into _rules, or to the default of RulesOf, so those entries have to outlive
  // it. Its times start at 0, so that any first write is accepted.
  _objects[id] = {&rules,
                  {id, from.Player, std::move(description)},
                  from.Admitted->Who.UserId,
                  std::move(times),
                  bytes};
  // Makes CheckMaster work out anew from when the master is awaited.
  _hasMoved = true;
  from.Send(Messages::SpawnAnswer{spawn.Request, id, true});
  SendToAll(_objects[id].Spawned, from.Player);
  if (rules.IsBody) {
    FollowBody(from.Player);
    // The answer names the body, so it can only follow once the body is known to the spawner.
    // Without any switch used so far there is nothing to tell.
    if (_switches.Number() > 0) TellSwitches(from.Player, id);
  }
}

void RelaySession::On(RelayMember& from, Messages::Despawn& despawn) {
  const KeptObject* object = Find(despawn.Object);
  if (!object) return;
  // Only the holder can remove an object, and nobody one that belongs to the place. Others get the
  // whole object sent back, as far as their allowance reaches.
  if (!IsOfPlace(*object->Rules) && FindHeld(from, despawn.Object)) {
    _objects.erase(despawn.Object);
    _hasMoved = true;
    FollowBody(from.Player);
    SendToAll(despawn);
  } else {
    // The sender may have taken it away already.
    if (from.Account->ObjectBytes.TryTake(object->Bytes)) from.Send(object->Spawned);
  }
}

void RelaySession::On(RelayMember& from, Messages::State& state) {
  // A single state is passed on at once, while poses wait for the next tick.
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
  if (object->Spawned.Authority == from.Player) {
    // A holder who asks again gets a confirmation with the current Grant. With IsInUse cleared,
    // somebody who waits can have the object right away.
    object->IsLent = object->IsInUse = false;
    from.Send(Messages::AuthorityChanged{
        request.Object, from.Player, {}, request.Question, object->Spawned.Grant});
    return GiveToNext(*object);
  }
  if (!object->Spawned.Description.IsShared || !object->Rules->MayHave(from))
    return from.Send(Messages::AuthorityRefused{request.Object, request.Question});
  const auto asked = std::ranges::find(object->Waiting, from.Player, &Asker::Player);
  // Asking again replaces the question but keeps the place in the queue, and costs nothing.
  if (asked != object->Waiting.end()) {
    *asked = {from.Player, request.Question, request.IsForChange};
    return;
  }
  // A few bytes must not make the relay send whole objects without end. Who asks may not be the one
  // who has filled them, and asks again.
  if (!from.Account->ObjectBytes.TryTake(object->Bytes)) return;
  object->Waiting.push_back({from.Player, request.Question, request.IsForChange});
  GiveToNext(*object);
}

void RelaySession::On(RelayMember& from, Messages::ReturnAuthority& back) {
  KeptObject* object = FindHeld(from, back.Object);
  // Former is NoPlayer unless the object came through GiveToNext or PassOn, and NoPlayer is never
  // awake, so a return does nothing then.
  if (object && IsAwake(object->Former)) Give(*object, object->Former);
}

void RelaySession::On(RelayMember& from, Messages::InputAuthority& change) {
  KeptObject* object = FindHeld(from, change.Object);
  if (!object) return;
  object->Spawned.Description.InputAuthority = change.Player;
  SendToAll(change);
}

void RelaySession::On(RelayMember& from, Messages::PlayerObject& named) {
  if (named.Object != 0 && !FindHeld(from, named.Object)) return;
  // Filled in here, so that nobody can name an object for another player.
  named.Player = from.Player;
  _players.at(from.Player).Object = named.Object;
  SendToAll(named, from.Player);
}

void RelaySession::On(RelayMember& from, Messages::RemoteCall& call) {
  RefuseUnless(call.Arguments.size() + call.Speech.size() <= RelayLimits::CallBytes &&
               call.Target <= RpcTarget::Authority);
  // Speech is dropped without ending the connection, whether the sender is silenced or the text is
  // no known phrase.
  if (!call.Speech.empty() && (from.IsSilenced() || !_chatRules.IsPhrase(call.Speech))) return;
  call.Sender = from.Player;
  const KeptObject* object = Find(call.Object);
  // Id 0 addresses the session itself. Any other id that is not found belongs to an object that is
  // gone, or never was.
  if (!object && call.Object != 0) return;
  // Such a call passes only if its arguments are among the account's Truths, and erasing the entry
  // lets each one serve once.
  if (object && TellsOfCity(*object->Rules, call) && !from.Account->Truths.erase(call.Arguments))
    return;
  if (!object && !MayCallSession(from, call)) return;
  if (call.Target == RpcTarget::Authority) {
    // Without an object the master stands for the authority. MayCallOthers is not asked here, as
    // the call reaches one player only.
    SendTo(object ? object->Spawned.Authority : _master, call);
  } else if (!object || MayCallOthers(from, *object)) {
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
  // Remove calls this for everybody, so somebody who was not speaking must cause no message.
  if (!std::exchange(_players.at(from.Player).Voice, {})) return;
  SendToListeners(Messages::VoiceEnded{from.Player}, from.Player, 0, Delivery::Reliable);
}

void RelaySession::On(RelayMember& from, Messages::VoiceFrame& frame) {
  RefuseUnless(frame.Sound.size() <= RelayLimits::VoiceFrameBytes);
  // Sound is dropped in silence unless the speaker has begun and may be heard. A mute can set in
  // while frames are on their way, and must not end the connection.
  if (!_players.at(from.Player).Voice || from.IsSilenced() || from.Admitted->IsListener) return;
  frame.Player = from.Player;
  SendToListeners(frame, from.Player, frame.Group, Delivery::Unreliable);
}

void RelaySession::On(RelayMember& from, Messages::ListenToGroup& listen) {
  // Group 0 can't be switched, since the beginning and end of speech are sent through it.
  if (listen.Group != 0) _players.at(from.Player).Groups[listen.Group] = listen.IsOn;
}

const TemplateRules& RelaySession::RulesOf(std::string_view templateKey) const {
  static const TemplateRules none;
  const auto found = _rules.find(templateKey);
  return found == _rules.end() ? none : found->second;
}

RelaySession::KeptObject* RelaySession::Find(ReplicatedObjectId id) {
  const auto found = _objects.find(id);
  return found == _objects.end() ? nullptr : &found->second;
}

RelaySession::KeptObject* RelaySession::FindHeld(const RelayMember& holder, ReplicatedObjectId id) {
  KeptObject* object = Find(id);
  return object && object->Spawned.Authority == holder.Player ? object : nullptr;
}

bool RelaySession::MaySpawn(const RelayMember& spawner, const TemplateRules& rules,
                            const Messages::ObjectDescription& object) {
  // What belongs to the place may be spawned by anybody. The slots are checked like a first write,
  // with nothing before it.
  return IsSharedRightly(rules, object.IsShared) && (IsOfPlace(rules) || rules.MayHave(spawner)) &&
         (!rules.MayWrite || rules.MayWrite(spawner, {}, object.Slots));
}

bool RelaySession::IsWithinPart(const RelayMember& spawner, const TemplateRules& rules,
                                bool isShared) const {
  int shared = 0, personal = 0, bodies = 0;
  for (const auto& [id, object] : _objects) {
    // The user who spawned it counts, not the holder. Passing an object on or coming back with a
    // new connection therefore frees no part.
    if (object.Spawner != spawner.Admitted->Who.UserId) continue;
    const bool isOtherShared = object.Spawned.Description.IsShared;
    ++(isOtherShared ? shared : personal);
    bodies += object.Rules->IsBody;
  }
  // The new object is not counted yet: with 15 shared ones another is allowed, with 16 not. Game
  // masters are spared only the limit on personal objects.
  if (isShared) return shared < MostSharedObjectsOfMember;
  if (spawner.Admitted->IsGameMaster) return true;
  return personal < MostPersonalObjects && (bodies == 0 || !rules.IsBody);
}

// Whoever has put most into a place makes room in it. Bodies and what belongs to the place always
// have some.
bool RelaySession::MakeRoom(const std::string& user, std::size_t size) {
  std::vector<Thing> things = Things();
  std::size_t sum = size;
  for (const Thing& thing : things) sum += thing.Size;
  // If things take 1040000 bytes and one of 16384 is to come, the sum of 1056384 exceeds 1048576.
  // Taking away one of 20000 brings it to 1036384, and the loop ends.
  while (sum > MostBytesOfThings) {
    const auto greediest = WhoMakesRoom(things, user, size, &Thing::Owner, &Thing::Size);
    if (!greediest) return false;
    // Things of other owners count as 0 here, so the largest one of the chosen owner is found.
    const auto largest = std::ranges::max_element(
        things, {}, [&](const Thing& thing) { return thing.Owner == *greediest ? thing.Size : 0; });
    sum -= largest->Size;
    TakeAway(largest->Id);
    things.erase(largest);
  }
  return true;
}

std::vector<RelaySession::Thing> RelaySession::Things() const {
  std::vector<Thing> things;
  for (const auto& [id, object] : _objects) {
    if (IsThing(*object.Rules))
      things.push_back({id, object.Spawner, SizeOf(object.Spawned.Description)});
  }
  return things;
}

void RelaySession::TakeAway(ReplicatedObjectId id) {
  // Players hear of it only if the object was still there.
  if (_objects.erase(id)) SendToAll(Messages::Despawn{id});
}

bool RelaySession::Keep(RelayMember& from, Messages::State& state) {
  KeptObject* object = FindHeld(from, state.Object);
  // If a player held an object at Grant 3, lost it and got it back at Grant 5, a late write with 3
  // is dropped, though the same player holds it again.
  if (!object || state.Grant != object->Spawned.Grant) return false;
  state.Writer = from.Player;
  std::vector<std::string>& slots = object->Spawned.Description.Slots;
  std::size_t bytes = 0;
  // All sizes are checked before anything is written, so that a refused message leaves the object
  // as it was.
  for (const auto& [slot, value] : state.Values) {
    bytes += value.size();
    RefuseUnless(slot < RelayLimits::SlotsOfObject && bytes <= RelayLimits::ObjectBytes);
  }
  if (!IsWithinRules(from, *object, state)) {
    // Whoever wrote it believes that it is so. What is not shared goes with its holder, and would
    // stay for ever without one.
    if (object->Spawned.Description.IsShared && from.Account->ObjectBytes.TryTake(object->Bytes))
      Give(*object, NoPlayer);
    return false;
  }
  // Read before the slots change, to be compared with what they say afterwards.
  const std::int32_t thingBefore = ThingUsedBy(*object);
  for (const auto& [slot, value] : state.Values) {
    // A spawner who kept some back must not get the next holder thrown out.
    if (slot >= slots.size()) {
      slots.resize(slot + 1);
      // Times has to grow along with the slots, as both are indexed by the same number.
      object->Times.resize(slot + 1);
    }
    // Messages may overtake each other. After a value of time 9, one of time 7 is dropped, and
    // another of time 9 still counts.
    if (state.Time < object->Times[slot]) continue;
    // Bytes contains the old value, so this can't fall below zero: 100 bytes with 30 replaced by
    // 50 make 120.
    const std::size_t total = object->Bytes - slots[slot].size() + value.size();
    // One slot may grow before the next shrinks. Beyond that only latecomers miss the value: it may
    // be a former holder who has filled the object.
    if (total > 2 * MostBytesOf(*object->Rules)) continue;
    _hasGrown |= total > object->Bytes && IsThing(*object->Rules);
    object->Bytes = total;
    object->Times[slot] = state.Time;
    slots[slot] = value;
  }
  if (const std::int32_t thing = ThingUsedBy(*object); thing != thingBefore) {
    // The master asks nobody. Who has not asked, or finds somebody there, has only said so.
    const bool isTheirs = thing == object->Granted || IsMaster(from);
    // A thing counts as granted to a body if it was granted before or the master itself uses it,
    // and nobody else does. Otherwise the slots may say so, but SeatOf will not count it.
    object->Granted = isTheirs && !SeatOf(state.Object, thing).AnotherUsesIt ? thing : 0;
  }
  if (object->Rules->OnWritten) {
    object->Rules->OnWritten(slots);
    _hasMoved = true;
  }
  return true;
}

bool RelaySession::IsWithinRules(const RelayMember& from, const KeptObject& object,
                                 const Messages::State& state) {
  // Whoever holds it may have lost the right to.
  if (!object.Rules->MayHave(from)) return false;
  if (!object.Rules->MayWrite) return true;
  const TemplateRules::Slots& before = object.Spawned.Description.Slots;
  // The rule judges a copy with all values applied, as slots may only make sense together.
  TemplateRules::Slots after = before;
  for (const auto& [slot, value] : state.Values) {
    if (slot >= after.size()) after.resize(slot + 1);
    after[slot] = value;
  }
  return object.Rules->MayWrite(from, before, after);
}

bool RelaySession::MayCallOthers(const RelayMember& from, const KeptObject& object) {
  const bool isHeld = object.Spawned.Authority == from.Player;
  // Without a rule of its own, anybody may call through a shared object, but only the holder
  // through a personal one. With a rule the caller must be the holder and satisfy it.
  if (!object.Rules->MayCall) return object.Spawned.Description.IsShared || isHeld;
  return isHeld && object.Rules->MayCall(from);
}

TemplateRules::Slots RelaySession::SlotsOf(std::string_view templateKey) const {
  const auto found = std::ranges::find_if(_objects, [templateKey](const auto& entry) {
    return entry.second.Spawned.Description.Template == templateKey;
  });
  // The first object of this template counts; without one there are no slots.
  return found == _objects.end() ? TemplateRules::Slots() : found->second.Spawned.Description.Slots;
}

bool RelaySession::HasBody(std::string_view characterId) const {
  return std::ranges::any_of(_objects, [&](const auto& entry) {
    const KeptObject& object = entry.second;
    const auto player = _players.find(object.Spawned.Authority);
    // The holder may be NoPlayer, so the search among the players can fail.
    return object.Rules->IsBody && player != _players.end() &&
           player->second.Member->Admitted->Who.CharacterId == characterId;
  });
}

bool RelaySession::Shows(const RelayMember& member) const {
  return std::ranges::any_of(_objects, [&](const auto& entry) {
    const KeptObject& object = entry.second;
    // A body whose template has a SeenAs does not count as showing its player.
    return object.Spawned.Authority == member.Player && object.Rules->IsBody &&
           !object.Rules->SeenAs;
  });
}

void RelaySession::ReleaseObjectsOf(PlayerRef player) {
  _hasMoved = true;
  for (auto entry = _objects.begin(); entry != _objects.end();) {
    Messages::Spawned& object = entry->second.Spawned;
    // Done for all objects, so that none is later given to somebody who has left.
    std::erase_if(entry->second.Waiting, [&](const Asker& one) { return one.Player == player; });
    if (object.Authority == player && !object.Description.IsShared) {
      // Sent before the erasure, because object refers into the entry.
      SendToAll(Messages::Despawn{object.Object});
      entry = _objects.erase(entry);
      continue;
    }
    if (object.Authority == player) PassOn(entry->second);
    if (object.Description.InputAuthority == player) {
      object.Description.InputAuthority = NoPlayer;
      SendToAll(Messages::InputAuthority{object.Object, NoPlayer});
    }
    ++entry;
  }
}

bool RelaySession::IsAwake(PlayerRef player) const {
  const auto found = _players.find(player);
  return found != _players.end() && !found->second.IsAway;
}

// Whoever is awake keeps the role, and a sleeper keeps it from other sleepers.
void RelaySession::ChooseMaster(PlayerRef newcomer) {
  const PlayerRef heir = FindHeir();
  if (!_players.contains(_master) || (!IsAwake(_master) && IsAwake(heir))) Appoint(heir, newcomer);
}

// All get their turn: nobody leads because the others have once been found wanting.
PlayerRef RelaySession::FindHeir() const {
  const auto heir = std::ranges::min_element(_players, {}, [](const auto& entry) {
    // Those awake come first, then whoever was found idle longest ago. Somebody awake with IdleAt
    // 40 goes before a sleeper with 10, but after somebody awake with 10.
    return std::pair(entry.second.IsAway, entry.second.IdleAt);
  });
  return heir == _players.end() ? NoPlayer : heir->first;
}

void RelaySession::Appoint(PlayerRef master, PlayerRef newcomer) {
  // Nobody asks the same one again.
  if (std::exchange(_master, master) == master) return _duties.Excuse(_now);
  _duties.Forget();
  SendToAll(Messages::MasterChanged{_master}, newcomer);
}

bool RelaySession::MayCallSession(const RelayMember& from, Messages::RemoteCall& call) {
  const auto word = MasterDuties::WordIn(call);
  // Answers are for the master alone. Everything else uses up some of the caller's allowance, and
  // if it concerns a body, that must be a body the caller holds.
  if (word && word->Rules.IsAnswer()) return MayAnswer(from, *word);
  KeptObject* body = word ? FindHeld(from, word->Body) : nullptr;
  const bool isOwnWord = !word || (body && body->Rules->IsBody);
  if (!isOwnWord || !from.Account->SessionCalls.TryTake(1)) return false;
  if (!word) return true;
  const bool isOver = word->Rules.Is == SessionCallRules::Part::Withdrawal;
  // A withdrawal frees only the thing it names, not another that was granted meanwhile.
  if (isOver && body->Granted == word->Thing) body->Granted = 0;
  // The master's own requests await no answer, so they can't count as neglected.
  if (!IsMaster(from)) _duties.Hear(*word, _now);
  return HearSwitch(from, *word, call);
}

// Who switches something sees it at once, and has to hear what became of it, as everybody else.
bool RelaySession::HearSwitch(const RelayMember& from, const MasterDuties::Word& word,
                              Messages::RemoteCall& call) {
  using enum SessionCallRules::Topic;
  if (word.Rules.About == AllSwitches) {
    // The relay deals with the whole state of the switches itself, so the call goes no further.
    RestoreSwitches(from, word.Body, call);
    return false;
  }
  if (word.Rules.About != Switch) return true;
  auto switched = FromWire<InteractableStateEventArgs>(call.Arguments);
  if (!switched || SeatOf(word.Body, word.Thing).AnotherHasIt) {
    // An unreadable change, or one of a thing that somebody else has, is answered with the state
    // that counts, which undoes what the sender already sees.
    TellSwitches(from.Player, word.Body);
    return false;
  }
  _switches.Set(word.Thing, switched->State, from.Admitted->Who.UserId);
  // The call is changed in place: the others get it from the caller of this method with the new
  // number. The sender is left out there and so gets it here.
  switched->Number = _switches.Number();
  call.Arguments = ToWire(*switched);
  from.Send(call);
  return true;
}

void RelaySession::RestoreSwitches(const RelayMember& from, ReplicatedObjectId body,
                                   const Messages::RemoteCall& call) {
  const auto remembered = FromWire<InteractableStateResponseEventArgs>(call.Arguments);
  // A few bytes must not make the relay tell everybody everything without end.
  if (!remembered || !from.Account->ObjectBytes.TryTake(KnownSwitches::MostBytes) ||
      !_switches.Remember(remembered->States, remembered->Number, from.Admitted->Who.UserId)) {
    // Whatever can't be used is answered to the sender alone. After a success every holder of a
    // body is told, as the switches have changed for all.
    return TellSwitches(from.Player, body);
  }
  for (const auto& [id, object] : _objects) {
    if (object.Rules->IsBody) TellSwitches(object.Spawned.Authority, id);
  }
}

// In the master's name, whom apps believe in this.
void RelaySession::TellSwitches(PlayerRef player, ReplicatedObjectId body) {
  const InteractableStateResponseEventArgs told{body, _switches.Get(), _switches.Number()};
  SendTo(player, Messages::RemoteCall{.Sender = _master,
                                      .NameHash = Crc32("RPC_InteractableStateResponseEvent"),
                                      .Arguments = ToWire(told)});
}

bool RelaySession::MayAnswer(const RelayMember& from, const MasterDuties::Word& answer) {
  KeptObject* asker = Find(answer.Body);
  if (!IsMaster(from) || !asker || !asker->Rules->IsBody) return false;
  const bool isSeat = answer.Rules.About == SessionCallRules::Topic::Seat;
  // The seat is looked up before the answer is judged, and it is granted only afterwards, so that
  // HearAnswer sees the state before this answer.
  const auto seat = isSeat ? SeatOf(answer.Body, answer.Thing) : MasterDuties::Seat();
  if (!_duties.HearAnswer(answer, seat, _now)) return false;
  if (isSeat && answer.Rules.Is == SessionCallRules::Part::Yes) asker->Granted = answer.Thing;
  return true;
}

MasterDuties::Seat RelaySession::SeatOf(ReplicatedObjectId asker, std::int32_t thing) const {
  MasterDuties::Seat seat;
  for (const auto& [id, object] : _objects) {
    const bool hasIt = object.Granted == thing;
    // Using a thing takes both the grant and the slots. A body whose slots name thing 7 while its
    // Granted is 0 neither has nor uses it here.
    const bool usesIt = hasIt && ThingUsedBy(object) == thing;
    if (id == asker) {
      seat.AskerHasIt = hasIt;
      seat.AskerUsesIt = usesIt;
    } else {
      seat.AnotherHasIt |= hasIt;
      seat.AnotherUsesIt |= usesIt;
    }
  }
  return seat;
}

// 0 is none.
std::int32_t RelaySession::ThingUsedBy(const KeptObject& object) {
  if (!object.Rules->IsBody) return 0;
  return AvatarSlots<KeptSlots>{object.Spawned.Description.Slots}.InteractingObjectId;
}

void RelaySession::CheckMaster() {
  if (std::exchange(_hasMoved, false)) {
    // If no object awaits the master, this stays infinite and no time reaches it. It is worked out
    // again only after something has moved.
    _masterAwaitedFrom = INFINITY;
    for (const auto& [id, object] : _objects) {
      if (object.Rules->AwaitsMasterFrom)
        _masterAwaitedFrom = std::min(_masterAwaitedFrom, object.Rules->AwaitsMasterFrom());
    }
  }
  _duties.AwaitProgress(_now >= _masterAwaitedFrom, _now);
  if (!IsAwake(_master) || !_duties.AreNeglected(_now)) return;
  // Noted before the heir is sought, so that the others come first.
  _players.at(_master).IdleAt = _now;
  Appoint(FindHeir());
}

void RelaySession::HandOver() {
  _nextHandOver = _now + SecondsBetweenHandOvers;
  // Without an awake master objects stay where they are. The next round comes a second later and
  // also finds those that Keep has taken from their holder.
  if (!IsAwake(_master)) return;
  for (auto& [id, object] : _objects) {
    if (object.Spawned.Description.IsShared && !IsAwake(object.Spawned.Authority)) PassOn(object);
  }
}

void RelaySession::PassOn(KeptObject& object) {
  // The first lender is kept along the chain: if A sleeps and B gets the object, and then B sleeps
  // and C gets it, it still returns to A.
  const PlayerRef lender = object.IsLent ? object.Former : object.Spawned.Authority;
  const bool hasHeir = IsAwake(_master) && object.Rules->MayHave(*_players.at(_master).Member);
  const PlayerRef heir = hasHeir ? _master : NoPlayer;
  // Giving it to the same one again would only raise Grant and send the object for nothing.
  if (heir == object.Spawned.Authority) return;
  Give(object, heir);
  // Set after Give, which clears both. A lender who has left is no longer in _players, so nothing
  // is lent then.
  object.IsLent = _players.contains(lender);
  object.Former = lender;
}

void RelaySession::Give(KeptObject& object, PlayerRef to) {
  const PlayerRef former = std::exchange(object.Spawned.Authority, to);
  object.Former = NoPlayer;
  object.IsLent = false;
  object.GivenAt = _now;
  object.IsInUse = false;
  Messages::AuthorityChanged change{
      .Object = object.Spawned.Object, .Authority = to, .Grant = ++object.Spawned.Grant};
  const auto asked = std::ranges::find(object.Waiting, to, &Asker::Player);
  if (asked != object.Waiting.end()) {
    // The question goes back with the change, so that the asker can tell which request was
    // granted.
    change.Question = asked->Question;
    object.IsInUse = asked->IsForChange;
    object.Waiting.erase(asked);
  }
  // Times are compared only among writes of one holder. If they stayed, a new holder with a slower
  // clock could write nothing for a while.
  std::ranges::fill(object.Times, 0);
  SendToAll(change, former);
  if (!_players.contains(former)) return;
  // The former holder gets the kept slots as well, since their last writes may have been dropped.
  // The others have followed the states and need only the change.
  change.Slots = object.Spawned.Description.Slots;
  SendTo(former, change);
}

// All guests of a song room need its queue: who takes it again and again must not undo what the
// others change, however long their lines are.
void RelaySession::GiveToNext(KeptObject& object) {
  if (object.Waiting.empty()) return;
  const PlayerRef former = object.Spawned.Authority;
  const bool isUndisturbed = object.IsInUse && _now < object.GivenAt + UndisturbedSeconds;
  // Who took it for a change at 10.0 keeps it at 11.5 and loses it at 12.0. A sleeper loses it at
  // once. Tick asks again until then.
  if (isUndisturbed && IsAwake(former)) return;
  Give(object, object.Waiting.front().Player);
  // Give has cleared it. Setting it here allows ReturnAuthority, but not a return on waking up, as
  // IsLent stays false.
  object.Former = former;
}

void RelaySession::SendTo(PlayerRef player, const Messages::FromRelay& message) {
  const auto found = _players.find(player);
  // NoPlayer and players who have left are passed over.
  if (found != _players.end()) found->second.Member->Send(message);
}

void RelaySession::SendToAll(const Messages::FromRelay& message, PlayerRef except,
                             Delivery delivery) {
  // Encoded once, and all links share the packet.
  const auto packet = std::make_shared<const std::string>(Messages::EncodeAnswer(message));
  for (const auto& [id, player] : _players) {
    if (id != except) player.Member->Link->Share(packet, delivery);
  }
}

void RelaySession::SendToListeners(const Messages::FromRelay& message, PlayerRef speaker,
                                   std::uint8_t group, Delivery delivery) {
  const auto packet = std::make_shared<const std::string>(Messages::EncodeAnswer(message));
  const bool isSound = std::holds_alternative<Messages::VoiceFrame>(message);
  for (const auto& [id, player] : _players) {
    if (id != speaker && player.HasJoinedVoice && player.Groups[group] &&
        (!isSound || IsThere(player))) {
      player.Member->Link->Share(packet, delivery);
    }
  }
}

bool RelaySession::IsThere(const Player& player) const {
  const auto body = _objects.find(player.Object);
  // The named object may have gone or passed to somebody else since, so it has to be held by this
  // player still.
  if (body == _objects.end() || body->second.Spawned.Authority != player.Member->Player)
    return false;
  const TemplateRules& rules = *body->second.Rules;
  // A body that others are not shown counts only for those who may hide, so nobody else can listen
  // unseen.
  return rules.IsBody && (!rules.SeenAs || player.Member->MayHide());
}

}  // namespace Zorvan
