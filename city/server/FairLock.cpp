/*
 * Passes a lock from caller to caller in the order that Turns picks, and tells it how long each
 * one held it. The mutex is held only for bookkeeping; each waiter sleeps on a condition variable
 * of its own.
 */
#include "city/server/FairLock.h"

namespace Zorvan {

namespace {

thread_local const Caller* CallerOfThread = nullptr;

}  // namespace

FairLock::WorkOf::WorkOf(Caller caller)
    : _caller(std::move(caller)), _former(std::exchange(CallerOfThread, &_caller)) {}

FairLock::WorkOf::~WorkOf() {
  CallerOfThread = _former;
}

void FairLock::lock() {
  static const Caller city;
  Waiter self{CallerOfThread ? *CallerOfThread : city};
  std::unique_lock guard(_mutex);
  _waiting.Add(self.Who, &self);
  if (!_isHeld) CallNext();
  // CallNext may have set HasTurn already; then this returns without sleeping.
  self.Wake.wait(guard, [&self] { return self.HasTurn; });
}

void FairLock::unlock() {
  const std::lock_guard guard(_mutex);
  const std::chrono::duration<double> held = std::chrono::steady_clock::now() - _since;
  _waiting.Finish(_holder, held.count());
  _isHeld = false;
  CallNext();
}

void FairLock::CallNext() {
  const auto next = _waiting.Take();
  if (!next) return;
  _isHeld = true;
  // A copy, for the waiter ends with lock(), and unlock() still needs its caller.
  _holder = (*next)->Who;
  _since = std::chrono::steady_clock::now();
  (*next)->HasTurn = true;
  (*next)->Wake.notify_one();
}

}  // namespace Zorvan
