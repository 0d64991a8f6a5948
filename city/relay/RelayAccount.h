#pragma once

#include <set>
#include <string>

#include "city/relay/Allowance.h"

namespace Zorvan {

// What one account may send, over all its connections together, and what it may tell of.
struct RelayAccount {
  void Refill(double seconds) {
    for (Allowance* allowance : {&ReliablePackets, &ReliableBytes, &UnreliableBytes, &ChatLines}) {
      allowance->Refill(seconds);
    }
  }
  // Nothing would change if it were forgotten.
  bool IsFresh() const {
    return ReliablePackets.IsFull() && ReliableBytes.IsFull() && UnreliableBytes.IsFull() &&
           ChatLines.IsFull();
  }

  // Beyond the first two the connection ends, for leaving one out would break its order. Beyond the
  // others a message is dropped.
  Allowance ReliablePackets{300, 2000};
  Allowance ReliableBytes{64 * 1024, 512 * 1024};
  Allowance UnreliableBytes{40 * 1024, 120 * 1024};
  Allowance ChatLines{5, 60};
  // The arguments of calls about something that the city knows to be true, once each.
  std::set<std::string> Truths;
};

}  // namespace Zorvan
