/*
 * Lets work, a timer and a cancel token race to complete one shared source, then reads the outcome
 * from the work first, so that work which has succeeded wins over a timeout or a cancel at the
 * same moment.
 */
#include "app/realtime/session/LiveTaskExtensions.h"

#include "engine/core/Wait.h"

namespace Zorvan {

Task<TaskCompletionStatus> LiveTaskExtensions::WaitWithTimeout(std::shared_ptr<TaskState> work,
                                                               double seconds, CancelToken token) {
  CancelSource stopTimer;
  const Task<> timer = Delay(seconds, stopTimer.Token());
  const CompletionSource<> over;
  // Up to three ends may call this; TrySetResult lets the later ones pass without effect.
  const auto end = [over] { over.TrySetResult(); };
  work->OnEnd(end);
  timer.OnEnd(end);
  const std::uint64_t callback = token.OnCancel(end);
  co_await over.GetTask();
  token.Forget(callback);
  // Read before the timer is stopped, since a cancelled timer is not pending either.
  const bool hasTimedOut = !timer.IsPending();
  stopTimer.Cancel();

  if (work->Status() == TaskStatus::Succeeded) co_return TaskCompletionStatus::Succeed;
  if (work->Status() == TaskStatus::Failed) work->ThrowIfUnsuccessful();
  if (token.IsCanceled()) co_return TaskCompletionStatus::Cancelled;
  co_return hasTimedOut ? TaskCompletionStatus::Timeout : TaskCompletionStatus::Unknown;
}

}  // namespace Zorvan
