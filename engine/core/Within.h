#pragma once

#include "engine/core/Wait.h"

namespace Zorvan {

// Ends with the other token, and at the latest after so many seconds:
//   co_await AskAsync(Within(10, LifeToken()));
inline CancelToken Within(double seconds, CancelToken token) {
  CancelSource patience = CancelSource::Linked({token});
  Delay(seconds, patience.Token()).OnEnd([patience]() mutable { patience.Cancel(); });
  return patience.Token();
}

}  // namespace Zorvan
