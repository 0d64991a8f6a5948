#pragma once

#include <cstddef>

#include "engine/realtime/protocol/Allowance.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

class Clock;

// How much an app sends reliably, over all its connections and whatever makes it send: half of what
// the relay allows its account, for the same user's other phone may send as much. So nobody can
// make an honest app lose its connection.
class SendingPace {
 public:
  static SendingPace& Current();
  SendingPace();

  // False while the message has to wait.
  bool TryTake(std::size_t bytes);
  // For one that can't.
  void Take(std::size_t bytes);

 private:
  void Refill();

  Allowance _bytes{RelayLimits::BytesPerSecond / 2, RelayLimits::BytesAtOnce / 2};
  const Clock& _clock;
  double _refilledAt;
};

}  // namespace Zorvan
