#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <set>
#include <string>

#include "app/karaoke/rooms/SharedSongResult.h"
#include "engine/realtime/protocol/Allowance.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

// What one account may send, over all its connections together, and what it may tell of.
struct RelayAccount {
  void Refill(double seconds) {
    for (Allowance* allowance : All()) allowance->Refill(seconds);
  }
  bool TryTakeLine(std::size_t bytes) { return ChatLines.TryTake(1) && ChatBytes.TryTake(bytes); }
  // Nothing would change if it were forgotten.
  bool IsFresh() { return std::ranges::all_of(All(), &Allowance::IsFull); }

  // For what others get to hear: a few accounts that use it up must not fill their lines.
  static constexpr Allowance ForOthers{RelayLimits::BytesPerSecond, RelayLimits::BytesAtOnce};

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
  // Each has every app in the place ask the city who it is and what they wear.
  Allowance Bodies{0.1, 20};
  // The arguments of calls about something that the city knows to be true, once each.
  std::set<std::string> Truths;
  // How their latest song went, until they have shown it to the room.
  std::optional<SharedSongResult> SongResult;
  std::string SongOfResult;

 private:
  std::array<Allowance*, 9> All() {
    return {&ReliablePackets, &ReliableBytes,   &SessionBytes, &ChatBytes,
            &ObjectBytes,     &UnreliableBytes, &ChatLines,    &SessionCalls,
            &Bodies};
  }
};

}  // namespace Zorvan
