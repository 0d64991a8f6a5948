/*
 * Runs posted work on a few shared threads and combines tasks into one. Work passes through a
 * queue under one mutex; a thread takes an item and runs it unlocked. WhenAll and WhenAny hang
 * continuations on the given tasks and await a CompletionSource that these end.
 */
#include "engine/core/Tasks.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Zorvan {

namespace {

constexpr std::size_t Threads = 3;

class WorkerPool {
 public:
  static WorkerPool& Current() {
    static WorkerPool pool;
    return pool;
  }
  ~WorkerPool() { Stop(); }

  // The threads begin with the first work.
  void Post(std::function<void()> work) {
    {
      const std::lock_guard lock(_mutex);
      while (!_closing && _threads.size() < Threads) _threads.emplace_back([this] { Work(); });
      _work.push_back(std::move(work));
    }
    _changed.notify_one();
  }
  void WaitUntilIdle() {
    std::unique_lock lock(_mutex);
    _idle.wait(lock, [this] { return _closing || (_work.empty() && _busy == 0); });
  }
  void Stop() {
    std::vector<std::thread> threads;
    {
      const std::lock_guard lock(_mutex);
      _closing = true;
      // Swapped out so that the joins happen unlocked: a thread needs the mutex to see _closing
      // and return. Work still queued is dropped.
      threads.swap(_threads);
    }
    _changed.notify_all();
    for (std::thread& thread : threads) thread.join();
    _closing = false;
    _work.clear();
  }

 private:
  void Work() {
    std::unique_lock lock(_mutex);
    while (true) {
      _changed.wait(lock, [this] { return _closing || !_work.empty(); });
      if (_closing) return;
      std::function<void()> work = std::move(_work.front());
      _work.pop_front();
      // Counted before the unlock, or WaitUntilIdle could take the emptied queue for idle while
      // this item runs.
      ++_busy;
      lock.unlock();
      work();
      // Frees the captures while still counted as busy and without the lock, so their destructors
      // may post.
      work = nullptr;
      lock.lock();
      if (--_busy == 0 && _work.empty()) _idle.notify_all();
    }
  }

  std::mutex _mutex;
  std::condition_variable _changed, _idle;
  std::deque<std::function<void()>> _work;
  std::size_t _busy = 0;
  bool _closing = false;
  std::vector<std::thread> _threads;
};

}  // namespace

Task<> WhenAll(std::vector<Task<>> tasks) {
  if (tasks.empty()) co_return;
  CompletionSource<> all;
  auto left = std::make_shared<std::size_t>(tasks.size());
  for (const Task<>& task : tasks) {
    task.State()->MarkObserved();
    // A plain pointer, since the state stores this continuation and a shared one would keep it
    // alive in a circle. With three successes left goes 3, 2, 1, 0; a failure or cancellation ends
    // the wait at once.
    task.OnEnd([all, left, state = task.State().get()] {
      if (state->Status() == TaskStatus::Canceled) {
        all.TrySetCanceled();
      } else if (state->Status() == TaskStatus::Failed) {
        all.TrySetFailure(state->Failure());
      } else if (--*left == 0) {
        all.TrySetResult();
      }
    });
  }
  co_await all.GetTask();
}

Task<std::size_t> WhenAny(std::vector<Task<>> tasks) {
  CompletionSource<std::size_t> first;
  for (std::size_t i = 0; i < tasks.size(); ++i) {
    tasks[i].State()->MarkObserved();
    // Failure and cancellation count as ends too. Among tasks that have already ended the lowest
    // index wins, as OnEnd then runs at once.
    tasks[i].OnEnd([first, i] { first.TrySetResult(i); });
  }
  co_return co_await first.GetTask();
}

Task<bool> WithoutCancel(Task<> task) {
  try {
    co_await task;
  } catch (const Canceled&) {
    co_return false;
  }
  co_return true;
}

void PostToWorker(std::function<void()> work) {
  WorkerPool::Current().Post(std::move(work));
}

void WaitForWorkers() {
  // Not for use inside posted work, which would wait for its own end.
  WorkerPool::Current().WaitUntilIdle();
}

WorkersOfMain::~WorkersOfMain() {
  WorkerPool::Current().Stop();
}

}  // namespace Zorvan
