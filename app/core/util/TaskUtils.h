#pragma once

#include <functional>

#include "engine/core/Task.h"
#include "engine/time/TimeSpan.h"

// Jobs that are done over and over until a token is cancelled; a failed one ends the repetition.
// Rounds never overlap: the pause begins when the job is done.
namespace Zorvan::TaskUtils {

using TaskProvider = std::function<Task<>(CancelToken token)>;

// The job first, then the pause.
void Loop(TaskProvider job, TimeSpan pause, CancelToken token);
// The pause first, then the job.
void Interval(TaskProvider job, TimeSpan pause, CancelToken token);

}  // namespace Zorvan::TaskUtils
