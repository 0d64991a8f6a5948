#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>

namespace Zorvan {

// Stands in for the main thread's queue.
class JobQueue {
 public:
  std::function<void(std::function<void()>)> Post() {
    return [this](std::function<void()> job) {
      std::lock_guard lock(_mutex);
      _jobs.push_back(std::move(job));
      _isFilled.notify_one();
    };
  }

  // Runs what is there, and what that adds.
  void Run() {
    while (auto job = Take(std::chrono::seconds(0))) job();
  }

  // Until a job is there, which isn't run.
  bool WaitForJob() {
    std::unique_lock lock(_mutex);
    return _isFilled.wait_for(lock, std::chrono::seconds(20), [this] { return !_jobs.empty(); });
  }

  // Runs jobs as they come until the condition holds; false when it doesn't within 20 seconds.
  bool RunUntil(const std::function<bool()>& isDone) {
    while (!isDone()) {
      const auto job = Take(std::chrono::seconds(20));
      if (!job) return false;
      job();
    }
    return true;
  }

 private:
  std::function<void()> Take(std::chrono::seconds wait) {
    std::unique_lock lock(_mutex);
    if (!_isFilled.wait_for(lock, wait, [this] { return !_jobs.empty(); })) return {};
    auto job = std::move(_jobs.front());
    _jobs.pop_front();
    return job;
  }

  std::mutex _mutex;
  std::condition_variable _isFilled;
  std::deque<std::function<void()>> _jobs;
};

}  // namespace Zorvan
