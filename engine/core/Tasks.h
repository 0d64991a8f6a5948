#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/core/App.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Ends when all have succeeded, or with the first failure or cancellation while the others go on.
Task<> WhenAll(std::vector<Task<>> tasks);
// The index of the first task that ends; the others go on.
Task<std::size_t> WhenAny(std::vector<Task<>> tasks);

template <class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks) {
  std::vector<Task<>> ends;
  for (const Task<T>& task : tasks) {
    ends.push_back([](Task<T> one) -> Task<> { co_await one; }(task));
  }
  co_await WhenAll(std::move(ends));
  std::vector<T> results;
  for (Task<T>& task : tasks) results.push_back(co_await std::move(task));
  co_return results;
}

// True when the task succeeded, false when it was cancelled; failures go on.
Task<bool> WithoutCancel(Task<> task);

// For what may be missing: a failure is reported, the result is none, and the caller goes on without.
// Only the end of the caller's own flow, which the token tells, ends the task as cancelled.
//   const auto chair = co_await OrNone(PlaceAsync(item, token), token);
template <class T>
Task<T> OrNone(Task<T> task, CancelToken token) {
  try {
    co_return co_await task;
  } catch (...) {
    token.ThrowIfCanceled();
    App::Current().ReportFailure(std::current_exception());
  }
  if constexpr (!std::is_void_v<T>) co_return T();
}

// The same where the caller must know how it ended: true only when the task succeeded, and did not
// itself answer with false.
//   if (!co_await OrFalse(UploadAsync(take, token), token)) co_return ShowTryAgain();
template <class T>
Task<bool> OrFalse(Task<T> task, CancelToken token) {
  try {
    if constexpr (std::is_void_v<T>) {
      co_await task;
      co_return true;
    } else {
      co_return co_await task;
    }
  } catch (...) {
    token.ThrowIfCanceled();
    App::Current().ReportFailure(std::current_exception());
  }
  co_return false;
}

// Runs a lambda that is a coroutine, and keeps what it captured until it has ended.
template <class F>
auto StartTask(F function) -> std::invoke_result_t<F&> {
  co_return co_await function();
}

// Does work on another thread; the task goes on in the main thread. The work must not touch the app.
void PostToWorker(std::function<void()> work);
// For a clock that is stepped by hand, on which such work takes no time.
void WaitForWorkers();
// The first thing in main: work on other threads ends before the process's static variables do.
struct WorkersOfMain {
  ~WorkersOfMain();
};
template <class F>
auto OnWorker(F work) -> Task<std::invoke_result_t<F&>> {
  using T = std::invoke_result_t<F&>;
  CompletionSource<T> source;
  // The result is made on the worker and looked at only in the main thread.
  struct Outcome {
    std::conditional_t<std::is_void_v<T>, int, std::optional<T>> Value{};
    std::exception_ptr Failure;
  };
  auto outcome = std::make_shared<Outcome>();
  auto end = std::make_shared<std::function<void()>>([source, outcome] {
    if (outcome->Failure) {
      source.TrySetFailure(outcome->Failure);
    } else if constexpr (std::is_void_v<T>) {
      source.TrySetResult();
    } else {
      source.TrySetResult(std::move(*outcome->Value));
    }
  });
  const std::shared_ptr<MainQueue> queue = App::Current().Queue();
  PostToWorker([work = std::move(work), outcome, end, queue, place = queue->TakePlace()]() mutable {
    try {
      if constexpr (std::is_void_v<T>) {
        work();
      } else {
        outcome->Value.emplace(work());
      }
    } catch (...) {
      outcome->Failure = std::current_exception();
    }
    queue->Post(place, [end = std::move(end)] { (*end)(); });
  });
  return source.GetTask();
}

}  // namespace Zorvan
