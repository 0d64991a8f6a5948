/*
 * Workers share one atomic counter, and each takes the next index as soon as it is free, however
 * unequal the jobs are.
 */
#include "studio/frame/Parallel.h"

#include <algorithm>
#include <atomic>
#include <future>
#include <thread>
#include <vector>

namespace Zorvan::Studio {

void ForEachInParallel(std::size_t count, const std::function<void(std::size_t)>& job) {
  std::atomic<std::size_t> next = 0;
  std::vector<std::future<void>> workers;
  const std::size_t cores = std::max(1u, std::thread::hardware_concurrency());
  while (workers.size() < std::min(count, cores)) {
    workers.push_back(std::async(std::launch::async, [&] {
      for (std::size_t index; (index = next++) < count;) job(index);
    }));
  }
  // If this throws, destroying the other futures still waits for their workers.
  for (auto& worker : workers) worker.get();
}

}  // namespace Zorvan::Studio
