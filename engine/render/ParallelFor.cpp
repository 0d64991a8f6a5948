/*
 * Shares the indices of a loop among the caller and a few lasting threads. Whoever works on a job
 * claims batches from one counter until none are left, and the caller then waits until the
 * finished indices add up to the count.
 */
#include "engine/render/ParallelFor.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>

namespace Zorvan {

namespace {

constexpr unsigned MostHelpers = 7;

struct Job {
  void Help() {
    // Each claim is a batch of its own: 100 indices in batches of 64 give 0 to 63 and 64 to 99.
    // Next may run past Count.
    for (std::size_t first; (first = Next.fetch_add(Batch)) < Count;) {
      const std::size_t end = std::min(first + Batch, Count);
      for (std::size_t index = first; index < end; ++index) (*Work)(index);
      if ((Done += end - first) == Count) Done.notify_one();
    }
  }

  // Belongs to the caller. A helper that comes late finds no batch left and so never follows the
  // pointer after ParallelFor has returned.
  const std::function<void(std::size_t)>* Work;
  std::size_t Count, Batch;
  std::atomic<std::size_t> Next{0}, Done{0};
};

// Helpers join the latest job. Its caller works too, so a job that gets none is done all the same.
class Helpers {
 public:
  Helpers() {
    const unsigned cores = std::max(std::thread::hardware_concurrency(), 1u);
    // One core is left to the caller.
    for (unsigned i = 0; i < std::min(cores - 1, MostHelpers); ++i) {
      std::thread([this] { Serve(); }).detach();
    }
  }

  void Offer(std::shared_ptr<Job> job) {
    const std::lock_guard lock(_mutex);
    _job = std::move(job);
    _offered.notify_all();
  }

 private:
  void Serve() {
    for (std::shared_ptr<Job> job;; job->Help()) {
      std::unique_lock lock(_mutex);
      // Each helper remembers its last job, so it does not take the same one twice.
      _offered.wait(lock, [&] { return _job != job; });
      job = _job;
    }
  }

  std::mutex _mutex;
  std::condition_variable _offered;
  std::shared_ptr<Job> _job;
};

}  // namespace

void ParallelFor(std::size_t count, std::size_t batch,
                 const std::function<void(std::size_t)>& work) {
  // A batch of 0 would never move the counter on.
  const auto job = std::make_shared<Job>(&work, count, std::max<std::size_t>(batch, 1));
  if (count > job->Batch) {
    // Never destroyed: its threads wait in it until the process ends.
    static Helpers* const helpers = new Helpers;
    helpers->Offer(job);
  }
  job->Help();
  for (std::size_t done; (done = job->Done) < count;) job->Done.wait(done);
}

}  // namespace Zorvan
