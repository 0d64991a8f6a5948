/*
 * Runs the connections of all sessions and chats: it accepts links, admits members by ticket,
 * passes on their messages and ends their visits. A packet goes from Listener to Hear, which reads
 * it at once or queues it, then through Read, Receive and Dispatch to a handler here, in the chat
 * or in the session. Advance has to be called steadily, for it moves the clock _now, goes on with
 * queued packets and runs the ticks. Methods called from outside take _mutex, directly or in one
 * they call, and helpers such as Drop and MembersOf rely on it being held.
 */
#include "city/relay/Relay.h"

#include <tuple>

#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/session/PlaceName.h"
#include "city/relay/CountedLink.h"
#include "city/relay/WhoLeavesFor.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

// A session and its chat, in a few windows, and what lingers of lost ones.
constexpr std::size_t MostConnectionsOfUser = 8;
// Counted from ConnectedAt, for a connection that has not been admitted. DropWhoseTimeIsUp checks
// it at each tick.
constexpr double SecondsToShowTicket = 10;
// After a restart.
constexpr double SecondsToComeBack = 300;
// Time for a kicked user's app to tell why and to leave by itself.
constexpr double SecondsToObeyKick = 15;
// The chat ends after its session, or the app would take it for a lost connection.
constexpr double SecondsOfChatAfterSession = 2;
// What somebody did there may be asked of the city only when their line is back.
constexpr double SecondsToCountAsThere = 60;
constexpr std::size_t MostUntoldGifts = 100;
// A first message is a ticket and a few names.
constexpr std::size_t MostBytesOfStranger = 4096;
// At each turn of the transport, which takes some milliseconds for it. The relay reads no more
// before.
constexpr std::size_t MostBytesToSend = 4 << 20;
// Honest apps have sent a few KB by the time it goes on.
constexpr std::size_t MostUnreadBytes = 16 << 20;

// No order holds among these, and late ones are worth nothing.
bool IsUnreliable(const Messages::ToRelay& message) {
  return std::holds_alternative<Messages::Poses>(message) ||
         std::holds_alternative<Messages::VoiceFrame>(message);
}

}  // namespace

// Passes the events of one link to Hear, a closing as an empty optional. It shares the relay and
// the member, so both stay alive as long as the listener does.
class Relay::Listener : public ILinkListener {
 public:
  Listener(std::shared_ptr<Relay> relay, std::shared_ptr<RelayMember> member)
      : _relay(std::move(relay)), _member(std::move(member)) {}

  void OnPacket(std::string_view packet) override { _relay->Hear(_member, packet); }
  void OnClosed() override { _relay->Hear(_member, std::nullopt); }

 private:
  std::shared_ptr<Relay> _relay;
  std::shared_ptr<RelayMember> _member;
};

// Tickets are issued by _now, which moves only in Advance, so their age is in the relay's time and
// not that of the wall clock.
std::string Relay::IssueTicket(Admission admission) {
  const std::lock_guard lock(_mutex);
  return _tickets.Issue(std::move(admission), _now);
}

void Relay::Declare(const std::string& place, const std::string& property,
                    const SessionProperty& value) {
  const std::lock_guard lock(_mutex);
  _lobbies.Declare(place, property, value);
}

// The gift is kept as the written bytes of receiver, item and gift id. Whatever is compared with
// Truths has to be written in the same order and with the same types. Without an account for the
// giver nothing is kept.
void Relay::ConfirmGift(const std::string& giverUserId, const std::string& receiverUserId,
                        std::int32_t masterItemId, std::int64_t giftId) {
  const std::lock_guard lock(_mutex);
  const auto giver = _accounts.find(giverUserId);
  if (giver == _accounts.end()) return;
  std::string arguments;
  WireWriter writer(arguments);
  writer.Put(receiverUserId);
  writer.Put(masterItemId);
  writer.Put(giftId);
  std::set<std::string>& truths = giver->second->Truths;
  // An app tells of each as soon as it is given.
  if (truths.size() >= MostUntoldGifts) truths.clear();
  truths.insert(std::move(arguments));
}

void Relay::ConfirmSongResult(const std::string& userId, const std::string& singingId, bool isNew,
                              const SharedSongResult& result) {
  const std::lock_guard lock(_mutex);
  const auto singer = _accounts.find(userId);
  if (singer == _accounts.end()) return;
  RelayAccount& account = *singer->second;
  // A result that is not new may only replace one of the same singing. So late news of song A
  // doesn't overwrite the result of song B that came after it.
  if (!isNew && (!account.SongResult || account.SongOfResult != singingId)) return;
  account.SongResult = result;
  account.SongOfResult = singingId;
}

void Relay::Announce(const std::string& channel, const std::string& text) {
  const std::lock_guard lock(_mutex);
  _chat.Announce(channel, text);
}

RelayMemory Relay::Memory() const {
  const std::lock_guard lock(_mutex);
  return {_chat.Memory(), _orders.Mutes()};
}

void Relay::Restore(const RelayMemory& memory) {
  const std::lock_guard lock(_mutex);
  _chat.Restore(memory.Channels);
  for (const RelayMemory::Mute& mute : memory.Mutes) {
    _orders.Note(mute.Visit, mute.UserId, ChatRules::Order::Kind::Mute, _now);
  }
}

void Relay::DropAll() {
  const std::lock_guard lock(_mutex);
  for (const auto& member : _members) member->Link->Close();
  for (const auto& member : std::vector(_members)) Drop(*member);
}

bool Relay::IsSomebodyIn(const std::string& roomId) const {
  // True also for a place whose count is 0: an unused ticket, or an admitted member whom no
  // session shows, is enough for an entry.
  return PeopleByPlace().contains(PlaceName(PlaceKind::UserRoom, roomId).ToString());
}

std::map<std::string, int> Relay::PeopleByPlace() const {
  const std::lock_guard lock(_mutex);
  std::map<std::string, int> people;
  // A ticket enters its place with 0, and below each admitted connection adds 1 if its session
  // shows it, else 0. Two shown members, a hidden one and a ticket give 2.
  for (const Admission* ticket : _tickets.Admissions(_now)) people.try_emplace(ticket->Place);
  for (const auto& member : _members) {
    if (!member->Admitted) continue;
    people[member->Admitted->Place] += member->Session && member->Session->Shows(*member);
  }
  return people;
}

std::set<std::string> Relay::PeopleSeenAt(const std::string& place) const {
  const std::lock_guard lock(_mutex);
  std::set<std::string> people;
  for (const auto& member : _members) {
    // Whoever has a session was admitted before joining it, so Admitted may be read once Session
    // is tested.
    if (member->Session && member->Admitted->Place == place && member->Session->Shows(*member))
      people.insert(member->Admitted->Who.CharacterId);
  }
  return people;
}

std::vector<std::string> Relay::LinesOf(const std::string& userId,
                                        const std::string& readerUserId) const {
  const std::lock_guard lock(_mutex);
  std::vector<std::string> lines;
  for (const auto& member : _members) {
    const bool isReader = member->Admitted && member->Admitted->Who.UserId == readerUserId;
    // A reader may have several connections, and the first that yields lines is enough.
    if (isReader && lines.empty()) lines = _chat.LinesOf(userId, *member);
  }
  return lines;
}

bool Relay::IsIn(const std::string& place, const std::string& characterId) const {
  const std::lock_guard lock(_mutex);
  // Somebody who has just left still counts as there, until Advance forgets the departure.
  return _departures.contains({characterId, place}) ||
         std::ranges::any_of(_members, [&](const auto& member) {
           return member->Session && member->Admitted->Place == place &&
                  member->Admitted->Who.CharacterId == characterId;
         });
}

std::string Relay::PlaceOf(const std::string& characterId, double seconds) const {
  const std::lock_guard lock(_mutex);
  for (const auto& member : _members) {
    if (member->Session && member->Admitted->Who.CharacterId == characterId)
      return member->Admitted->Place;
  }
  std::string place;
  // The bound rises with each departure taken, so the latest wins. With _now at 100 and 30
  // seconds, departures at 65, 80 and 90 give the place of the one at 90. Advance forgets old
  // departures, so a span beyond SecondsToCountAsThere finds hardly more. An empty string means
  // none.
  double latest = _now - seconds;
  for (const auto& [who, at] : _departures) {
    if (who.first != characterId || at < latest) continue;
    place = who.second;
    latest = at;
  }
  return place;
}

std::vector<Admission> Relay::Admissions() const {
  const std::lock_guard lock(_mutex);
  std::vector<Admission> admissions;
  for (const auto& member : _members) {
    if (member->Admitted) admissions.push_back(*member->Admitted);
  }
  for (const Admission* ticket : _tickets.Admissions(_now)) admissions.push_back(*ticket);
  return admissions;
}

std::vector<Admission> Relay::Visits() const {
  std::vector<Admission> visits = Admissions();
  std::set<std::tuple<std::string, std::string, RelayService>> seen;
  // The first of each user, realm and service stays. Admissions lists members before tickets, so
  // the admission of somebody connected wins over an unused ticket.
  std::erase_if(visits, [&](const Admission& one) {
    return !seen.emplace(one.Who.UserId, one.Realm, one.Service).second;
  });
  return visits;
}

// The pointers are good only while the lock is held and none of these members is dropped.
std::vector<RelayMember*> Relay::MembersOf(const Admission& visit) const {
  const auto account = _accounts.find(visit.Who.UserId);
  if (account == _accounts.end()) return {};
  std::vector<RelayMember*> members = account->second->Members;
  std::erase_if(members,
                [&](const RelayMember* member) { return !member->Admitted->IsOfSameVisit(visit); });
  return members;
}

void Relay::Renew(const Admission& admission) {
  const std::lock_guard lock(_mutex);
  _tickets.Renew(admission);
  for (RelayMember* member : MembersOf(admission)) {
    // The old identity and mute are read before the admission is renewed, for afterwards there is
    // nothing left to compare with.
    const bool isNewIdentity = member->Admitted->Who != admission.Who;
    const bool wasMuted = member->IsMuted();
    // Only when the mute begins. A renewal that merely repeats it doesn't withhold the lines
    // again.
    if (admission.IsMuted && !member->Admitted->IsMuted) _chat.WithholdLinesOf(*member);
    member->Admitted->Renew(admission);
    if (member->IsMuted() != wasMuted) _chat.TellOfMute(*member);
    if (member->Session && isNewIdentity) member->Session->TellIdentity(*member);
  }
}

void Relay::SendAway(const Admission& admission, SessionShutdownReason reason) {
  EndVisit(admission, reason, 0);
}

void Relay::Expel(const Admission& admission) {
  EndVisit(admission, SessionShutdownReason::DisconnectedByPluginLogic, SecondsToObeyKick);
}

void Relay::EndVisit(const Admission& admission, SessionShutdownReason reason, double seconds) {
  const std::lock_guard lock(_mutex);
  // Unused tickets go as well, or the app could come straight back with one.
  _tickets.Revoke(admission);
  for (RelayMember* member : MembersOf(admission)) {
    const bool isChat = member->Admitted->Service == RelayService::Chat;
    // Nothing is closed here; DropWhoseTimeIsUp does that when the time has come. After Expel a
    // session has until _now + 15 and its chat until _now + 17, after SendAway it is _now and _now
    // + 2.
    member->SendAway(_now + seconds + (isChat ? SecondsOfChatAfterSession : 0), reason);
  }
}

std::optional<std::string> Relay::WhoKnocks(std::uint32_t knock) {
  const std::lock_guard lock(_mutex);
  const Admission* admission = _tickets.WhoKnocks(knock, _now);
  // Handed out as a copy, since the admission may be gone once the lock is released.
  return admission ? std::optional(admission->Crowd) : std::nullopt;
}

std::size_t Relay::ConnectionCount() const {
  const std::lock_guard lock(_mutex);
  return _members.size();
}

std::shared_ptr<ILinkListener> Relay::Accept(std::shared_ptr<RelayLink> link) {
  const std::lock_guard lock(_mutex);
  // The link shares _bytesToSend with the relay: Hear and ReadOn limit reading by it, and Read
  // takes the cost of a packet from it.
  const auto member = std::make_shared<RelayMember>(
      std::make_shared<CountedLink>(std::move(link), _bytesToSend), _now);
  if (_members.size() >= MostConnections) {
    const auto leaver = WhoLeavesFor(member->Address, _members);
    // If nobody else has to leave, the newcomer is refused. That sets IsGone, which keeps them out
    // of _members, and Hear ignores whatever their listener still brings.
    Refuse(leaver ? *leaver : *member, SessionShutdownReason::MaxCcuReached);
  }
  if (!member->IsGone) _members.push_back(member);
  return std::make_shared<Listener>(shared_from_this(), member);
}

void Relay::Advance(double seconds) {
  const std::lock_guard lock(_mutex);
  // Done on every call, ahead of the test for a tick, so that queued packets needn't wait for one.
  ReadOn();
  _now += seconds;
  // Steps that add up to a tick may fall a hair short of it.
  if (_now + 1e-6 < _nextTick) return;
  // Counted from when the tick was due, so small delays don't add up. After a stall it is _now:
  // with ticks of 0.1, one due at 1.0 but run at 3.0 sets 3.0 and not 1.1, so the missed ones are
  // not all made up for.
  _nextTick = std::max(_nextTick + RelayLimits::TickSeconds, _now);
  for (const auto& [user, account] : _accounts) account->Refill(_now - _lastTick);
  // A use count of 1 means that only the map holds the account. One that is not fresh yet stays,
  // so reconnecting doesn't give a user a new one.
  std::erase_if(_accounts, [](const auto& entry) {
    return entry.second.use_count() == 1 && entry.second->IsFresh();
  });
  std::erase_if(_departures, [this](const auto& departure) {
    return _now - departure.second > SecondsToCountAsThere;
  });
  _unread.Refill(_now - _lastTick);
  // Has to follow the refills, which need the time since the tick before.
  _lastTick = _now;
  _lobbies.Tick(_now);
  ListGameMasters();
  if (_now > SecondsToComeBack) _chat.ForgetFormer();
  DropWhoseTimeIsUp();
}

void Relay::Hear(const std::shared_ptr<RelayMember>& member,
                 std::optional<std::string_view> packet) {
  const std::lock_guard lock(_mutex);
  if (member->IsGone) return;
  const bool mayRead = _bytesToSend < MostBytesToSend && _unread.MayRead(*member);
  // Decoded here only if the packet would have to wait, to see whether it is of a kind that may
  // pass the queue.
  const auto message = mayRead || !packet ? std::nullopt : Messages::Decode(*packet);
  if (mayRead || (message && IsUnreliable(*message))) return Read(*member, packet);
  // The bytes are copied, as the view is the transport's. A closing is queued like a packet, so
  // what came before it is read first.
  _unread.Add({member, packet ? std::optional(std::string(*packet)) : std::nullopt});
  // Refusing somebody drops them and their unread bytes, so the total falls in each round. It may
  // be the sender of this very packet.
  while (_unread.Bytes() > MostUnreadBytes)
    Refuse(*WhoseMostIsUnread(_members), SessionShutdownReason::MaxCcuReached);
}

// The transport's next turn.
void Relay::ReadOn() {
  _bytesToSend = 0;
  // The limit is tested before each packet, so the last one may go beyond it.
  while (_bytesToSend < MostBytesToSend) {
    const auto next = _unread.Take();
    if (!next) return;
    // next holds a share of the member, who therefore outlives a Drop within Read.
    Read(*next->From, next->Bytes);
  }
}

void Relay::Read(RelayMember& member, std::optional<std::string_view> packet) {
  // The difference is what reading has sent to everybody together: a line of 100 bytes that goes
  // to 20 members costs its sender about 2000.
  const std::size_t before = _bytesToSend;
  packet ? Receive(member, *packet) : Drop(member);
  _unread.Charge(member, _bytesToSend - before);
}

void Relay::Receive(RelayMember& member, std::string_view packet) {
  try {
    // The size is tested before anything is decoded, with the smaller limit until a ticket has
    // been accepted. A RelayRefusal is answered with its reason, while another exception ends the
    // connection without a word.
    RefuseUnless(packet.size() <=
                 (member.Admitted ? RelayLimits::PacketBytes : MostBytesOfStranger));
    std::optional<Messages::ToRelay> message = Messages::Decode(packet);
    RefuseUnless(message.has_value());
    if (IsWithinRate(member, *message, packet.size())) Dispatch(member, *message);
  } catch (const RelayRefusal& refusal) {
    Refuse(member, refusal.Reason);
  } catch (const std::exception&) {
    Drop(member);
  }
}

// Going over the rate has two outcomes. An unreliable message gives false and is skipped, as the
// next one makes up for it. A reliable one throws and ends the connection, since those that follow
// may build on it.
bool Relay::IsWithinRate(RelayMember& member, const Messages::ToRelay& message, std::size_t bytes) {
  if (IsUnreliable(message)) {
    RefuseUnless(bytes <= RelayLimits::UnreliableBytes);
    return member.Account->UnreliableBytes.TryTake(bytes + RelayLimits::BytesOfDatagram);
  }
  RelayAccount& account = *member.Account;
  const bool isWithinRate =
      member.Session ? account.SessionBytes.TryTake(bytes + RelayLimits::BytesOfDatagram)
                     : account.ReliableBytes.TryTake(bytes);
  if (isWithinRate && account.ReliablePackets.TryTake(1)) return true;
  throw RelayRefusal(SessionShutdownReason::DisconnectedByPluginLogic);
}

void Relay::Dispatch(RelayMember& member, Messages::ToRelay& message) {
  std::visit(
      [&](auto& content) {
        // The handler is chosen at compile time, in this order. For a ChatLine both the relay and
        // the chat have an On, and the relay's wins because it carries out the order that the chat
        // returns. A type that neither takes goes to the session, so a new overload here or in the
        // chat changes the route.
        if constexpr (requires { this->On(member, content); }) {
          On(member, content);
        } else if constexpr (requires { _chat.On(member, content); }) {
          RefuseUnless(member.Admitted && member.Admitted->Service == RelayService::Chat);
          _chat.On(member, content);
        } else {
          RefuseUnless(member.Session);
          member.Session->On(member, content);
        }
      },
      message);
}

void Relay::Admit(RelayMember& member, const std::string& ticket, RelayService service) {
  Admission admission = _tickets.Redeem(ticket, service, _now);
  // Only from a lobby does a connection go on with another ticket.
  RefuseUnless(!member.Admitted || (member.Lobby && service == RelayService::Session));
  const std::string& user = admission.Who.UserId;
  std::shared_ptr<RelayAccount>& account = _accounts[user];
  if (!account) account = std::make_shared<RelayAccount>();
  // Taken off the old account before counting, so that a connection going on from a lobby doesn't
  // count against its own user's limit. If one of the checks below throws, Receive drops the
  // connection.
  std::erase(member.Account->Members, &member);
  if (account->Members.size() >= MostConnectionsOfUser)
    throw RelayRefusal(SessionShutdownReason::MaxCcuReached);
  if (_orders.IsBarred(admission.Visit(), user, _now)) {
    throw RelayRefusal(SessionShutdownReason::DisconnectedByPluginLogic);
  }
  // The mute is kept by visit and user, so it holds for new connections too.
  member.IsMutedHere = _orders.IsMuted(admission.Visit(), user);
  account->Members.push_back(&member);
  member.Account = account;
  // Moved last, because user refers into admission.
  member.Admitted = std::move(admission);
}

// At the same place, in all of its sessions.
std::vector<std::shared_ptr<RelayMember>> Relay::PeopleAround(const RelayMember& member) const {
  // The result includes the member who asks. It shares ownership, so callers can go through it
  // whatever happens to _members.
  std::vector<std::shared_ptr<RelayMember>> people;
  std::ranges::copy_if(_members, std::back_inserter(people), [&](const auto& other) {
    return other->Admitted && other->Admitted->Visit() == member.Admitted->Visit();
  });
  return people;
}

// Some don't want to be found, and their apps would not answer, or name somebody else.
void Relay::TellWhoIsThere(const RelayMember& moderator, const std::string& channel,
                           const std::string& target) const {
  const std::string& asker = moderator.Admitted->Who.UserId;
  // Keyed by user, so somebody with several connections is named once.
  std::map<std::string, std::string> found;
  for (const auto& member : PeopleAround(moderator)) {
    const Messages::Identity& who = member->Admitted->Who;
    const bool isMeant = target == CommandCodes::Everybody || target == who.UserId;
    if (isMeant && who.UserId != asker) found[who.UserId] = who.CharacterId;
  }
  for (const auto& [userId, characterId] : found) {
    // For asker u1 and character c7 this is Pong followed by ":u1:c7". It goes to the moderator
    // alone, under the id of the user found, like an answer from that user's app.
    const std::string answer = std::string(CommandCodes::Pong) + ":" + asker + ":" + characterId;
    moderator.Send(Messages::ChatLine{.Channel = channel, .Sender = userId, .Text = answer});
  }
}

// An honest app does all this by itself.
void Relay::Obey(const RelayMember& moderator, const ChatRules::Order& order) {
  using enum ChatRules::Order::Kind;
  const std::string visit = moderator.Admitted->Visit();
  // Reaches also those who are not connected, whom the loop below can't find.
  if (order.What == Unmute) _orders.EndMutes(visit, order.Target);
  for (const auto& member : PeopleAround(moderator)) {
    const Admission& admission = *member->Admitted;
    // An order to everybody spares game masters and moderators, but one that names them reaches
    // them.
    const bool isMeant =
        order.Target == CommandCodes::Everybody
            ? !admission.IsGameMaster && admission.ModeratedChannels.empty()
            : order.Target == admission.Who.UserId || order.Target == admission.Who.CharacterId;
    if (!isMeant) continue;
    // For a kick this begins the bar of 60 seconds. The app has up to 15 of them to leave, so
    // about 45 remain in which a new ticket is refused.
    _orders.Note(visit, admission.Who.UserId, order.What, _now);
    if (order.What == Kick) {
      member->SendAway(_now + SecondsToObeyKick, SessionShutdownReason::DisconnectedByPluginLogic);
    } else {
      member->IsMutedHere = order.What == Mute;
      // Silence for a speech is no blame for what was said before.
      if (order.What == Mute && order.Target != CommandCodes::Everybody)
        _chat.WithholdLinesOf(*member);
      // They have read that it is over, and others still mute them.
      if (order.What == Unmute && member->IsMuted()) _chat.TellOfMute(*member);
    }
  }
}

void Relay::Refuse(RelayMember& member, SessionShutdownReason reason) {
  // The reason has to be sent before Drop closes the link.
  member.Send(Messages::Refused{reason});
  Drop(member);
}

void Relay::Drop(RelayMember& member) {
  // A second call does nothing, so callers needn't ask whether somebody has been dropped already.
  if (std::exchange(member.IsGone, true)) return;
  member.Link->Close();
  _unread.Forget(member);
  // Noted before the member is taken out of the lobbies, while their session is still at hand.
  // IsIn and PlaceOf look it up.
  if (member.Session)
    _departures[{member.Admitted->Who.CharacterId, member.Admitted->Place}] = _now;
  _lobbies.Remove(member);
  _chat.Remove(member);
  std::erase(member.Account->Members, &member);
  // Gives up the relay's own share of the member, so it comes after the steps that still use them.
  std::erase_if(_members, [&](const auto& other) { return other.get() == &member; });
}

// They may watch unseen, and the channels must not give them away.
void Relay::ListGameMasters() {
  for (const auto& member : _members) {
    if (!member->Admitted || (!member->Admitted->IsGameMaster && !member->IsUnlisted)) continue;
    // The body may belong to another connection: the chat member is matched with a session of the
    // same user in the same visit.
    const bool isSeen = std::ranges::any_of(_members, [&](const auto& other) {
      return other->Session && other->Admitted->Who.UserId == member->Admitted->Who.UserId &&
             other->Admitted->Visit() == member->Admitted->Visit() && other->Session->Shows(*other);
    });
    // Somebody unlisted who is no longer a game master is listed again, seen or not.
    _chat.List(*member, isSeen || !member->Admitted->IsGameMaster);
  }
}

void Relay::DropWhoseTimeIsUp() {
  // A copy, because Drop and Refuse erase from _members during the loop.
  for (const auto& member : std::vector(_members)) {
    if (!member->Admitted && _now - member->ConnectedAt > SecondsToShowTicket) Drop(*member);
    if (member->Departure && _now >= member->Departure->first) {
      Refuse(*member, member->Departure->second);
    }
  }
}

void Relay::On(RelayMember& member, Messages::EnterLobby& request) {
  Admit(member, request.Ticket, RelayService::Session);
  _lobbies.Enter(member, request.Lobby);
}

void Relay::On(RelayMember& member, Messages::JoinSession& request) {
  Admit(member, request.Ticket, RelayService::Session);
  // Joining may cost somebody else their place. They are refused only after the join has gone
  // through, with the reason that it gives.
  const auto leaver = _lobbies.Join(member, request);
  if (leaver.Member) Refuse(*leaver.Member, leaver.Reason);
}

void Relay::On(RelayMember& member, Messages::JoinVoice& request) {
  RefuseUnless(member.Session);
  // The session has already proved who this is, so the ticket may be missing. One that is given
  // must belong to the same user.
  if (!request.Ticket.empty() &&
      _tickets.Redeem(request.Ticket, RelayService::Voice, _now).Who.UserId !=
          member.Admitted->Who.UserId) {
    throw RelayRefusal(SessionShutdownReason::InvalidAuthentication);
  }
  member.Session->JoinVoice(member);
}

void Relay::On(RelayMember& member, Messages::ConnectChat& request) {
  Admit(member, request.Ticket, RelayService::Chat);
  // Until they are seen there.
  member.IsUnlisted = member.Admitted->IsGameMaster;
  member.Send(Messages::ChatConnected{});
}

void Relay::On(RelayMember& member, Messages::ChatLine& line) {
  // Dispatch comes straight here without its own test for the chat service, so it is made here.
  RefuseUnless(member.Admitted && member.Admitted->Service == RelayService::Chat);
  const auto order = _chat.On(member, line);
  if (!order) return;
  // Find only answers the moderator. It must not go on to Obey, where Note would take it for the
  // end of a mute.
  if (order->What == ChatRules::Order::Kind::Find) {
    TellWhoIsThere(member, line.Channel, order->Target);
  } else {
    Obey(member, *order);
  }
}

}  // namespace Zorvan
