#include "app/core/util/TaskUtils.h"

#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

Task<> RepeatAsync(TaskUtils::TaskProvider job, double pause, CancelToken token, bool isJobFirst) {
  while (!token.IsCanceled()) {
    if (isJobFirst) co_await job(token);
    co_await Delay(pause, token);
    if (!isJobFirst) co_await job(token);
  }
}

}  // namespace

void TaskUtils::Loop(TaskProvider job, TimeSpan pause, CancelToken token) {
  RepeatAsync(std::move(job), pause.TotalSeconds(), std::move(token), true).Forget();
}

void TaskUtils::Interval(TaskProvider job, TimeSpan pause, CancelToken token) {
  RepeatAsync(std::move(job), pause.TotalSeconds(), std::move(token), false).Forget();
}

}  // namespace Zorvan
