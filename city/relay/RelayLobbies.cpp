/*
 * Matches joiners to sessions, founds new ones, and keeps the lists of lobby watchers current.
 * Join may displace somebody; that member is returned to the caller and is still in the session
 * until Remove is called for them. Changes only mark their lobby in _changedLobbies, and Tick
 * sends each marked lobby one fresh list per review. Sessions, members and watchers refer to each
 * other by plain pointers, so Remove has to run before a member is destroyed.
 */
#include "city/relay/RelayLobbies.h"

#include "engine/core/WhoMakesRoom.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"

namespace Zorvan {

namespace {

// Of a list, which goes to everybody in the lobby. Usual sessions take fifty each.
constexpr std::size_t MostListedBytes = 32 << 10;
// In all sessions together, as each of them counts.
constexpr std::size_t MostBytesEverywhere = 128 << 20;
constexpr double SecondsBetweenReviews = 1;

// Sessions that lack a property are of another kind.
bool Correct(SessionPropertyMap& properties, const std::string& name,
             const SessionProperty& value) {
  // The value is written even if it is equal. The result only tells whether it differed, so that
  // repeating a declaration marks no lobby as changed.
  const auto found = properties.find(name);
  return found != properties.end() && std::exchange(found->second, value) != value;
}

}  // namespace

void RelayLobbies::Enter(RelayMember& member, const std::string& lobby) {
  RefuseUnless(!member.Session && lobby.size() <= RelayLimits::NameBytes);
  // Leaving first keeps it to one entry in _watchers for each member, whatever lobby they were in
  // before.
  LeaveLobby(member);
  member.Lobby = lobby;
  const Key key{member.Admitted->Realm, lobby};
  _watchers.emplace(key, &member);
  member.Send(Messages::LobbyEntered{});
  member.Send(ListOf(key));
}

RelayLobbies::Leaver RelayLobbies::Join(RelayMember& member, Messages::JoinSession& request) {
  RefuseUnless(!member.Session && request.Name.size() <= RelayLimits::NameBytes &&
               request.Lobby.size() <= RelayLimits::NameBytes &&
               ToWire(request.Properties).size() <= RelayLimits::PropertyBytes);
  LeaveLobby(member);
  // What was declared for the joiner's place replaces what the request says, before Match compares
  // properties and before Create copies them.
  if (const auto declared = _declared.find(member.Admitted->Place); declared != _declared.end()) {
    for (const auto& [name, value] : declared->second) Correct(request.Properties, name, value);
  }
  const std::string& realm = member.Admitted->Realm;
  RelaySession* session = Match(member, request);
  Leaver leaver;
  // A user who is already inside gives their place to their new connection, so a full session is
  // no obstacle then. Otherwise somebody has to make room, and without such a one the joiner is
  // refused.
  if (RelayMember* former = session ? session->FindUser(member.Admitted->Who.UserId) : nullptr) {
    leaver = {former, SessionShutdownReason::AlreadyRunning};
  } else if (session && !session->HasSeatFor(member)) {
    leaver = {session->WhoMakesRoomFor(member), SessionShutdownReason::GameIsFull};
    if (!leaver.Member) throw RelayRefusal(leaver.Reason);
  }
  if (!session && !request.MayCreate) throw RelayRefusal(SessionShutdownReason::GameNotFound);
  if (!session) session = &Create(*member.Admitted, request);
  session->Add(member, leaver.Member);
  _changedLobbies.emplace(realm, session->Lobby());
  return leaver;
}

void RelayLobbies::Remove(RelayMember& member) {
  LeaveLobby(member);
  RelaySession* session = member.Session;
  if (!session) return;
  session->Remove(member);
  // Marked before the session may be erased below, as its realm and lobby are read from it.
  _changedLobbies.emplace(session->Realm(), session->Lobby());
  if (session->Info().PlayerCount == 0) _sessions.erase({session->Realm(), session->Info().Name});
}

void RelayLobbies::Declare(const std::string& place, const std::string& property,
                           const SessionProperty& value) {
  // Kept for later joiners too; the loop then corrects the sessions already running at that place.
  _declared[place][property] = value;
  for (auto& [key, session] : _sessions) {
    if (session.IsAt(place) && Correct(session.Properties(), property, value))
      _changedLobbies.emplace(session.Realm(), session.Lobby());
  }
}

void RelayLobbies::Tick(double now) {
  _now = now;
  for (auto& [key, session] : _sessions) session.Tick(now);
  if (now < _nextReview) return;
  _nextReview = now + SecondsBetweenReviews;
  BoundThings();
  TellWatchers();
}

void RelayLobbies::TellWatchers() {
  // The set is emptied by the exchange. Three joins in one lobby between two reviews therefore
  // cost one list, encoded once and shared by all its watchers.
  for (const Key& lobby : std::exchange(_changedLobbies, {})) {
    const auto [first, end] = _watchers.equal_range(lobby);
    if (first == end) continue;
    const auto packet = std::make_shared<const std::string>(Messages::EncodeAnswer(ListOf(lobby)));
    for (auto watcher = first; watcher != end; ++watcher) {
      watcher->second->Link->Share(packet, Delivery::Reliable);
    }
  }
}

// Anybody can open sessions of their own, and fill each of them.
void RelayLobbies::BoundThings() {
  std::vector<std::pair<RelaySession::Thing, RelaySession*>> things;
  std::size_t sum = 0;
  for (auto& [key, session] : _sessions) {
    for (RelaySession::Thing& thing : session.Things()) {
      sum += thing.Size;
      things.emplace_back(std::move(thing), &session);
    }
  }
  const auto ownerOf = [](const auto& entry) { return entry.first.Owner; };
  const auto sizeOf = [](const auto& entry) { return entry.first.Size; };
  while (sum > MostBytesEverywhere) {
    const auto greediest = WhoMakesRoom(things, std::string(), 0, ownerOf, sizeOf);
    // Everything of the chosen owner goes at once, in all sessions, and the sum shrinks with it.
    // The loop then asks again until the rest fits.
    std::erase_if(things, [&](const auto& entry) {
      const auto& [thing, session] = entry;
      if (thing.Owner != greediest) return false;
      sum -= thing.Size;
      session->TakeAway(thing.Id);
      return true;
    });
  }
}

// Without a name: back to where the user's lost connection still is, or else to most friends, or to
// the fullest that has room, so that people meet.
RelaySession* RelayLobbies::Match(const RelayMember& member, const Messages::JoinSession& request) {
  const std::string& realm = member.Admitted->Realm;
  // A name is looked up directly: lobby, properties and free seats are not compared here. Join
  // looks after the seat.
  if (!request.Name.empty()) {
    const auto found = _sessions.find({realm, request.Name});
    return found == _sessions.end() ? nullptr : &found->second;
  }
  RelaySession* best = nullptr;
  std::pair<int, int> company;
  for (auto& [key, session] : _sessions) {
    const bool fits = key.first == realm && session.Lobby() == request.Lobby &&
                      std::ranges::includes(session.Info().Properties, request.Properties);
    if (fits && session.FindUser(member.Admitted->Who.UserId)) return &session;
    if (!fits || (!session.HasSeatFor(member) && !session.WhoMakesRoomFor(member))) continue;
    const std::pair<int, int> here{session.CountFriendsOf(member), session.Info().PlayerCount};
    // Friends count before players: {1, 2} beats {0, 30}. On a tie the session found first stays.
    if (best && here <= company) continue;
    best = &session;
    company = here;
  }
  return best;
}

RelaySession& RelayLobbies::Create(const Admission& founder, const Messages::JoinSession& request) {
  constexpr std::int32_t most = RelayLimits::PlayersOfSession;
  // The founder's admission goes before the request. If neither gives a positive number, the
  // session gets the relay's limit, which also caps larger numbers.
  const std::int32_t players = founder.MostPlayers > 0 ? founder.MostPlayers : request.MaxPlayers;
  const SessionInfo info{
      .Name = request.Name.empty() ? Sha256Hex(RandomBytes(16)).substr(0, 32) : request.Name,
      .MaxPlayers = players > 0 ? std::min(players, most) : most,
      .Properties = request.Properties};
  const Key key{founder.Realm, info.Name};
  // The map builds the session in place and never moves it, so the members' Session pointers stay
  // valid until it is erased.
  return _sessions.try_emplace(key, founder.Realm, request.Lobby, info, _rules, _unseen, _now)
      .first->second;
}

Messages::SessionList RelayLobbies::ListOf(const Key& lobby) const {
  Messages::SessionList list;
  std::size_t bytes = 0;
  for (const auto& [key, session] : _sessions) {
    if (key.first != lobby.first || session.Lobby() != lobby.second) continue;
    bytes += ToWire(session.Info()).size();
    // The session that would exceed the limit ends the list. With 100 bytes each, 327 are listed,
    // since the next would make 32800 of 32768.
    if (bytes > MostListedBytes) break;
    list.Sessions.push_back(session.Info());
  }
  return list;
}

void RelayLobbies::LeaveLobby(RelayMember& member) {
  // Whoever watches no lobby is spared the search through all watchers.
  if (!std::exchange(member.Lobby, {})) return;
  std::erase_if(_watchers, [&](const auto& watcher) { return watcher.second == &member; });
}

}  // namespace Zorvan
