#pragma once

#include <cstdint>
#include <set>

#include "engine/core/Component.h"

namespace Zorvan {

// Lets tips that were entered together take turns, the highest priority first.
class RangeTipPriorityHandler : public Component {
 public:
  bool IsPriority(std::int32_t id) const {
    return !PrioritySet.empty() && *PrioritySet.rbegin() == id;
  }

  // Of the tips that wait or show.
  std::set<std::int32_t> PrioritySet;
};

}  // namespace Zorvan
