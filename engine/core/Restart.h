#pragma once

#include <initializer_list>
#include <utility>

#include "engine/core/Cancel.h"

namespace Zorvan {

// Only the latest flow goes on: cancels the one before it and gives the new one's token, which ends
// with the others too.
//   LoadAsync(Restart(_loading, {LifeToken()})).Forget();
inline CancelToken Restart(CancelSource& flow, std::initializer_list<CancelToken> others = {}) {
  const CancelSource next = CancelSource::Linked(others);
  std::exchange(flow, next).Cancel();
  return next.Token();
}

}  // namespace Zorvan
