#pragma once

#include <map>
#include <string>
#include <tuple>
#include <unordered_map>

namespace Zorvan {

struct RelayMember;

// For how long each member of a session has had no body there. Who is seen pays it back as slowly:
// a body that comes for a moment begins nothing anew. Whoever goes without one leaves the time to
// the next of their crowd in that session, or two accounts would keep a seat by taking turns.
class UnseenTimes {
 public:
  // For one who has just joined a session, maybe in the place of another one, who goes now.
  void Begin(const RelayMember& member, const RelayMember* leaver);
  void Show(const RelayMember& member, bool isSeen);
  // Before they leave the session.
  void End(const RelayMember& member);
  // Then they make room in a full place: by now a body is there, also on a slow line.
  bool IsLong(const RelayMember& member) const;

 private:
  struct Time {
    double Seconds, CountedAt;
    bool IsSeen = false;
  };

  double Count(const RelayMember& member) const;

  std::unordered_map<const RelayMember*, Time> _members;
  // For a minute, by realm, session and crowd. It outlives the session, which ends when all go at
  // once.
  std::multimap<std::tuple<std::string, std::string, std::string>, Time> _left;
};

}  // namespace Zorvan
