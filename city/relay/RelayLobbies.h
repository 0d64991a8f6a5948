#pragma once

#include <map>
#include <set>
#include <string>
#include <utility>

#include "city/relay/RelaySession.h"
#include "city/relay/UnseenTimes.h"

namespace Zorvan {

// All sessions of the relay: finds one for a joiner, and keeps those in the lobbies up to date.
class RelayLobbies {
 public:
  explicit RelayLobbies(const ChatRules& rules) : _rules(rules) {}

  void Enter(RelayMember& member, const std::string& lobby);
  // Whose place in a session somebody else has now, and why.
  struct Leaver {
    RelayMember* Member = nullptr;
    SessionShutdownReason Reason = SessionShutdownReason::Ok;
  };
  // It may be another connection of the same user, for which the new one stands now.
  Leaver Join(RelayMember& member, Messages::JoinSession& request);
  void Remove(RelayMember& member);
  void Declare(const std::string& place, const std::string& property, const SessionProperty& value);
  void Tick(double now);

 private:
  // The realm, and a name in it.
  using Key = std::pair<std::string, std::string>;

  RelaySession* Match(const RelayMember& member, const Messages::JoinSession& request);
  RelaySession& Create(const Admission& founder, const Messages::JoinSession& request);
  Messages::SessionList ListOf(const Key& lobby) const;
  void LeaveLobby(RelayMember& member);
  void BoundThings();
  void TellWatchers();

  const ChatRules& _rules;
  double _now = 0;
  double _nextReview = 0;
  UnseenTimes _unseen;
  std::map<Key, RelaySession> _sessions;
  std::multimap<Key, RelayMember*> _watchers;
  std::set<Key> _changedLobbies;
  // By place.
  std::map<std::string, SessionPropertyMap> _declared;
};

}  // namespace Zorvan
