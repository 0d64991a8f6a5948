/*
 * Turns frame counts, deadlines, conditions and points of the frame into tasks. Each function
 * describes its wait and gives it to the app's WaitList, which files it under a phase with a
 * pending state. Run for that phase ends the states whose terms are all met, then removes whatever
 * is no longer pending, which covers waits that ended in another way.
 */
#include "engine/core/Wait.h"

#include <algorithm>

namespace Zorvan {

namespace {

// The empty wait has no condition and no frame or deadline to reach, so the next Run of its phase
// ends it, even within the current frame.
Task<> AtPhase(FramePhase phase, const CancelToken& token) {
  return App::Current().Waits().Add(phase, {}, token);
}

}  // namespace

Task<> NextFrame(CancelToken token) { return Frames(1, token); }

Task<> Frames(int count, CancelToken token) {
  // In frame 10 a count of 3 gives frame 13, while 0 or less counts as 1 and gives frame 11.
  const std::int64_t frame = App::Current().Time().FrameNumber() + std::max(1, count);
  return App::Current().Waits().Add(FramePhase::Waits, {.FirstFrame = frame}, token);
}

Task<> Delay(double seconds, CancelToken token, TimeKind clock) {
  const Clock& time = App::Current().Time();
  return App::Current().Waits().Add(
      FramePhase::Waits,
      {.FirstFrame = time.FrameNumber() + 1, .Clock = clock, .Deadline = time.Now(clock) + seconds},
      token);
}

Task<> WaitUntil(std::function<bool()> condition, CancelToken token) {
  const std::int64_t frame = App::Current().Time().FrameNumber() + 1;
  return App::Current().Waits().Add(
      FramePhase::Waits, {.IsOver = std::move(condition), .FirstFrame = frame}, token);
}

Task<> NextPhysicsStep(CancelToken token) { return AtPhase(FramePhase::PhysicsStep, token); }
Task<> EndOfUpdate(CancelToken token) { return AtPhase(FramePhase::EndOfUpdate, token); }
Task<> EndOfFrame(CancelToken token) { return AtPhase(FramePhase::EndOfFrame, token); }

std::vector<WaitList::Wait>& WaitList::ListOf(FramePhase phase) {
  switch (phase) {
    case FramePhase::PhysicsStep: return _atPhysicsStep;
    case FramePhase::EndOfUpdate: return _atEndOfUpdate;
    case FramePhase::EndOfFrame: return _atEndOfFrame;
    default: return _atWaits;
  }
}

Task<> WaitList::Add(FramePhase phase, Wait wait, const CancelToken& token) {
  // A token that is already cancelled leaves no entry in the list.
  if (token.IsCanceled()) return Task<>::FromCanceled();
  wait.State = std::make_shared<TaskValue<void>>();
  TaskState::Limit(wait.State, token);
  Task<> task(wait.State);
  ListOf(phase).push_back(std::move(wait));
  return task;
}

void WaitList::Run(FramePhase phase) {
  std::vector<Wait>& list = ListOf(phase);
  const Clock& time = App::Current().Time();
  const double now[] = {time.GameTime(), time.UnscaledTime(), time.RealTime()};
  const std::int64_t frame = time.FrameNumber();
  // A little slack, so that sums of frame times that should be exact count as reached.
  constexpr double Slack = 1e-7;

  // Waits that begin meanwhile stand behind the count and are looked at next time.
  const std::size_t count = list.size();
  // Goes by index because conditions and resumed tasks may add waits to this list, which can move
  // its elements.
  for (std::size_t i = 0; i < count; ++i) {
    if (!list[i].State->IsPending()) continue;
    if (frame < list[i].FirstFrame) continue;
    if (now[static_cast<int>(list[i].Clock)] + Slack < list[i].Deadline) continue;
    const std::shared_ptr<TaskValue<void>> state = list[i].State;
    // An unwanted wait ends without its condition being called.
    if (list[i].IsOver && !state->IsUnwanted()) {
      try {
        // The copy keeps the function alive if its own call makes the list reallocate.
        const std::function<bool()> isOver = list[i].IsOver;
        if (!isOver()) continue;
      } catch (...) {
        // A condition that throws fails its own wait, and the loop goes on with the others.
        state->End(TaskStatus::Failed, std::current_exception());
        continue;
      }
    }
    state->End(TaskStatus::Succeeded);
  }
  std::erase_if(list, [](const Wait& wait) { return !wait.State->IsPending(); });
}

}  // namespace Zorvan
