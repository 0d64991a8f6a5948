#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "app/karaoke/rooms/SharedSongResult.h"
#include "engine/realtime/protocol/Allowance.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

struct RelayMember;

// What one account may send, over all its connections together, and what it may tell of.
struct RelayAccount {
  void Refill(double seconds) {
    for (Allowance* allowance : All()) allowance->Refill(seconds);
    for (auto& [place, allowance] : BodiesAt) allowance.Refill(seconds);
    std::erase_if(BodiesAt, [](const auto& entry) { return entry.second.IsFull(); });
  }
  bool TryTakeLine(std::size_t bytes) { return ChatLines.TryTake(1) && ChatBytes.TryTake(bytes); }
  // Each body has all who see it ask the city who it is and what they wear. So there are few in one place,
  // and whoever looks into many places, where hardly anybody sees them, is seen in all.
  bool TryTakeBody(const std::string& place, std::size_t viewers) {
    return Views.TryTake(viewers) && BodiesAt.try_emplace(place, 0.1, 20).first->second.TryTake(1);
  }
  // Nothing would change if it were forgotten.
  bool IsFresh() { return std::ranges::all_of(All(), &Allowance::IsFull) && BodiesAt.empty(); }

  // For what others get to hear: a few accounts that use it up must not fill their lines.
  static constexpr Allowance ForOthers{RelayLimits::BytesPerSecond, RelayLimits::BytesAtOnce};

  // Their connections that have shown a ticket.
  std::vector<RelayMember*> Members;

  // Beyond the first three the connection ends, for leaving one out would break its order. Beyond
  // the others a message is dropped.
  Allowance ReliablePackets{300, 2000};
  Allowance ReliableBytes{64 * 1024, 512 * 1024};
  Allowance SessionBytes = ForOthers;
  Allowance ChatBytes = ForOthers;
  // Whole objects that change hands. Their former holders get them once more.
  Allowance ObjectBytes = ForOthers;
  Allowance UnreliableBytes{40 * 1024, 120 * 1024};
  // Nobody writes faster for long, unless to drown out the others.
  Allowance ChatLines{1, 60};
  // Calls to the whole session. Its master's answers are bounded by the questions.
  Allowance SessionCalls{3, 60};
  // Of their bodies, by others: twenty full places at once.
  Allowance Views{0.1 * RelayLimits::PlayersOfSession, 20 * RelayLimits::PlayersOfSession};
  std::map<std::string, Allowance> BodiesAt;
  // For what all who get their messages are sent. A moderator can clear a full hall with it.
  Allowance Postage{2 << 20, 8 << 20};
  // The arguments of calls about something that the city knows to be true, once each.
  std::set<std::string> Truths;
  // How their latest song went, until they have shown it to the room.
  std::optional<SharedSongResult> SongResult;
  std::string SongOfResult;

 private:
  std::array<Allowance*, 10> All() {
    return {&ReliablePackets, &ReliableBytes, &SessionBytes, &ChatBytes, &ObjectBytes,
            &UnreliableBytes, &ChatLines,     &SessionCalls, &Views,     &Postage};
  }
};

}  // namespace Zorvan
