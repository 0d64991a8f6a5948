#pragma once

#include <utility>

#include "app/core/TaskCompletionStatus.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Waits for work for so many seconds of game time at most. Work that is itself cancelled gives
// Unknown; work that fails passes its failure on. The work goes on after a timeout.
namespace LiveTaskExtensions {

Task<TaskCompletionStatus> WaitWithTimeout(std::shared_ptr<TaskState> work, double seconds,
                                           CancelToken token);

inline Task<TaskCompletionStatus> SetCancellationTokenWithTimeout(const CompletionSource<>& source,
                                                                  double seconds,
                                                                  CancelToken token) {
  return WaitWithTimeout(source.GetTask().State(), seconds, token);
}

// The value is T's default unless the status is Succeed.
template <class T>
Task<std::pair<TaskCompletionStatus, T>> SetCancellationTokenWithTimeout(CompletionSource<T> source,
                                                                         double seconds,
                                                                         CancelToken token) {
  const Task<T> work = source.GetTask();
  const TaskCompletionStatus status = co_await WaitWithTimeout(work.State(), seconds, token);
  co_return std::pair(status, status == TaskCompletionStatus::Succeed ? work.Result() : T());
}

}  // namespace LiveTaskExtensions

}  // namespace Zorvan
