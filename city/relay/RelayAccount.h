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
  // Nothing would change if it were forgotten.
  bool IsFresh() { return std::ranges::all_of(All(), &Allowance::IsFull); }

  // Beyond the first two the connection ends, for leaving one out would break its order. Beyond the
  // others a message is dropped.
  Allowance ReliablePackets{300, 2000};
  Allowance ReliableBytes{64 * 1024, 512 * 1024};
  Allowance UnreliableBytes{40 * 1024, 120 * 1024};
  Allowance ChatLines{5, 60};
  // Calls to the whole session, whose master answers questions out of an allowance of its own.
  Allowance SessionCalls{3, 60};
  // The arguments of calls about something that the city knows to be true, once each.
  std::set<std::string> Truths;

 private:
  std::array<Allowance*, 5> All() {
    return {&ReliablePackets, &ReliableBytes, &UnreliableBytes, &ChatLines, &SessionCalls};
  }
};

}  // namespace Zorvan
