#pragma once

#include <cstddef>
#include <functional>

namespace Zorvan::Studio {

// Calls `job` for 0 to count - 1 on all cores. The first failure is thrown when all have ended.
void ForEachInParallel(std::size_t count, const std::function<void(std::size_t)>& job);

}  // namespace Zorvan::Studio
