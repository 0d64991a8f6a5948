#pragma once

#include <algorithm>
#include <array>
#include <set>
#include <string>

#include "city/relay/Allowance.h"

namespace Zorvan {

// What one account may send, over all its connections together, and what it may tell of.
struct RelayAccount {
  void Refill(double seconds) {
    for (Allowance* allowance : All()) allowance->Refill(seconds);
  }
  bool TryTakeLine(std::size_t bytes) { return ChatLines.TryTake(1) && ChatBytes.TryTake(bytes); }
  // Nothing would change if it were forgotten.
  bool IsFresh() { return std::ranges::all_of(All(), &Allowance::IsFull); }

  // For what others get to hear, whose lines may be slow: a few accounts that use it up must not
  // fill them. Apps need far less, and two of the largest objects fit.
  static constexpr Allowance ForOthers{8 * 1024, 72 * 1024};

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
  // Calls to the whole session, whose master answers questions out of an allowance of its own.
  Allowance SessionCalls{3, 60};
  // The arguments of calls about something that the city knows to be true, once each.
  std::set<std::string> Truths;

 private:
  std::array<Allowance*, 8> All() {
    return {&ReliablePackets, &ReliableBytes,   &SessionBytes, &ChatBytes,
            &ObjectBytes,     &UnreliableBytes, &ChatLines,    &SessionCalls};
  }
};

}  // namespace Zorvan
