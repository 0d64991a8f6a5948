#pragma once

#include <chrono>
#include <condition_variable>
#include <mutex>

#include "city/server/Turns.h"

namespace Zorvan {

// A lock for std::unique_lock and the like, that callers get by turns: who has held it for the
// shortest time comes first, however often the others ask.
class FairLock {
 public:
  // Whose work this thread does until the block ends. Else it is the city's own.
  class WorkOf {
   public:
    explicit WorkOf(Caller caller);
    ~WorkOf();
    WorkOf(const WorkOf&) = delete;

   private:
    const Caller _caller;
    const Caller* const _former;
  };

  void lock();
  void unlock();

 private:
  struct Waiter {
    const Caller& Who;
    std::condition_variable Wake = {};
    bool HasTurn = false;
  };

  // For the holder of the mutex.
  void CallNext();

  std::mutex _mutex;
  Turns<Waiter*> _waiting;
  Caller _holder;
  bool _isHeld = false;
  std::chrono::steady_clock::time_point _since;
};

}  // namespace Zorvan
