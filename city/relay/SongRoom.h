#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "city/relay/KaraokeRoomRules.h"
#include "city/relay/TemplateRules.h"

namespace Zorvan {

// The rules of a song room's objects, in one session. It remembers when somebody last performed.
class SongRoom {
 public:
  explicit SongRoom(const RelaySession& session) : _session(session) {}

  // Of one of the KaraokeKeys.
  static TemplateRules RulesOf(const std::shared_ptr<SongRoom>& room, std::string_view templateKey);

 private:
  // As things stand now.
  KaraokeRoomRules Rules() const;
  KaraokeRoomRules::Member AsSinger(const RelayMember& member) const;
  bool MayCall(const RelayMember& caller, std::string_view templateKey);
  double AwaitsMasterFrom() const;
  // When the turn is over, whatever its singer does.
  double TurnEndsAt() const;
  void FollowTurn(std::string_view templateKey, const TemplateRules::Slots& written);

  const RelaySession& _session;
  // The song whose turn it is, and when it began or somebody last performed it.
  std::int32_t _turn = 0;
  double _turnBeganAt = 0, _turnHeardAt = 0;
  // On the clocks, in this turn.
  int _calls = 0;
};

}  // namespace Zorvan
