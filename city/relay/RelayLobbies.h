#pragma once

#include <map>
#include <set>
#include <string>
#include <utility>

#include "city/relay/RelaySession.h"

namespace Zorvan {

// All sessions of the relay: finds one for a joiner, and keeps those in the lobbies up to date.
class RelayLobbies {
 public:
  void Enter(RelayMember& member, const std::string& lobby);
  void Join(RelayMember& member, const Messages::JoinSession& request);
  void Remove(RelayMember& member);
  void Tick();
  int PlayersInRoom(std::string_view roomId) const;

 private:
  // The realm, and a name in it.
  using Key = std::pair<std::string, std::string>;

  RelaySession* Match(const std::string& realm, const Messages::JoinSession& request);
  RelaySession& Create(const std::string& realm, const Messages::JoinSession& request);
  Messages::SessionList ListOf(const Key& lobby) const;
  void LeaveLobby(RelayMember& member);

  std::map<Key, RelaySession> _sessions;
  std::multimap<Key, RelayMember*> _watchers;
  std::set<Key> _changedLobbies;
};

}  // namespace Zorvan
