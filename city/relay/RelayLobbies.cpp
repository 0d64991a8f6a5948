#include "city/relay/RelayLobbies.h"

#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"

namespace Zorvan {

namespace {

// So many fit one packet.
constexpr std::size_t MostListedSessions = 250;

}  // namespace

void RelayLobbies::Enter(RelayMember& member, const std::string& lobby) {
  RefuseUnless(!member.Session && lobby.size() <= RelayLimits::NameBytes);
  LeaveLobby(member);
  member.Lobby = lobby;
  const Key key{member.Admitted->Realm, lobby};
  _watchers.emplace(key, &member);
  member.Send(Messages::LobbyEntered{});
  member.Send(ListOf(key));
}

void RelayLobbies::Join(RelayMember& member, const Messages::JoinSession& request) {
  RefuseUnless(!member.Session && request.Name.size() <= RelayLimits::NameBytes &&
               request.Lobby.size() <= RelayLimits::NameBytes &&
               ToWire(request.Properties).size() <= RelayLimits::PropertyBytes);
  LeaveLobby(member);
  const std::string& realm = member.Admitted->Realm;
  RelaySession* session = Match(realm, request);
  if (session && session->IsFull()) throw RelayRefusal(SessionShutdownReason::GameIsFull);
  if (!session && !(request.MayCreate && member.Admitted->MayCreateSession)) {
    throw RelayRefusal(SessionShutdownReason::GameNotFound);
  }
  if (!session) session = &Create(realm, request);
  session->Add(member);
  _changedLobbies.emplace(realm, session->Lobby());
}

void RelayLobbies::Remove(RelayMember& member) {
  LeaveLobby(member);
  RelaySession* session = member.Session;
  if (!session) return;
  session->Remove(member);
  _changedLobbies.emplace(session->Realm(), session->Lobby());
  if (session->Info().PlayerCount == 0) _sessions.erase({session->Realm(), session->Info().Name});
}

// The realm of a room's sessions ends with the room's id, and no other can.
int RelayLobbies::PlayersInRoom(std::string_view roomId) const {
  int players = 0;
  for (const auto& [key, session] : _sessions) {
    if (session.Realm().ends_with(roomId)) players += session.Info().PlayerCount;
  }
  return players;
}

void RelayLobbies::Tick() {
  for (auto& [key, session] : _sessions) session.Tick();
  for (const Key& lobby : std::exchange(_changedLobbies, {})) {
    const auto [first, end] = _watchers.equal_range(lobby);
    if (first == end) continue;
    const std::string packet = Messages::EncodeAnswer(ListOf(lobby));
    for (auto watcher = first; watcher != end; ++watcher) {
      watcher->second->Link->Send(packet, Delivery::Reliable);
    }
  }
}

// Without a name: the fullest that has room, so that people meet.
RelaySession* RelayLobbies::Match(const std::string& realm, const Messages::JoinSession& request) {
  if (!request.Name.empty()) {
    const auto found = _sessions.find({realm, request.Name});
    return found == _sessions.end() ? nullptr : &found->second;
  }
  RelaySession* best = nullptr;
  for (auto& [key, session] : _sessions) {
    const bool fits = key.first == realm && session.Lobby() == request.Lobby && !session.IsFull() &&
                      std::ranges::includes(session.Info().Properties, request.Properties);
    if (fits && (!best || session.Info().PlayerCount > best->Info().PlayerCount)) best = &session;
  }
  return best;
}

RelaySession& RelayLobbies::Create(const std::string& realm, const Messages::JoinSession& request) {
  constexpr std::int32_t most = RelayLimits::PlayersOfSession;
  const SessionInfo info{
      .Name = request.Name.empty() ? Sha256Hex(RandomBytes(16)).substr(0, 32) : request.Name,
      .MaxPlayers = request.MaxPlayers > 0 ? std::min(request.MaxPlayers, most) : most,
      .Properties = request.Properties};
  return _sessions.try_emplace({realm, info.Name}, realm, request.Lobby, info).first->second;
}

Messages::SessionList RelayLobbies::ListOf(const Key& lobby) const {
  Messages::SessionList list;
  for (const auto& [key, session] : _sessions) {
    if (key.first != lobby.first || session.Lobby() != lobby.second) continue;
    if (list.Sessions.size() < MostListedSessions) list.Sessions.push_back(session.Info());
  }
  return list;
}

void RelayLobbies::LeaveLobby(RelayMember& member) {
  if (!std::exchange(member.Lobby, {})) return;
  std::erase_if(_watchers, [&](const auto& watcher) { return watcher.second == &member; });
}

}  // namespace Zorvan
