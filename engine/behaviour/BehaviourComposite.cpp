/*
 * Ticks child tasks in their order and answers with the first status that decides for the whole;
 * breaking off reaches down to the children.
 */
#include "engine/behaviour/BehaviourComposite.h"

namespace Zorvan {

void BehaviourComposite::BreakOff() {
  BehaviourTask::BreakOff();
  for (const auto& task : _tasks) task->BreakOff();
}

BehaviourStatus BehaviourSequence::OnTick() {
  // `_current` stays on a running task, so the next frame resumes there without ticking the
  // finished ones again.
  for (; _current < _tasks.size(); ++_current) {
    const BehaviourStatus status = _tasks[_current]->Tick();
    if (status != BehaviourStatus::Success) return status;
  }
  return BehaviourStatus::Success;
}

BehaviourStatus BehaviourSelector::OnTick() {
  for (std::size_t i = 0; i < _tasks.size(); ++i) {
    const BehaviourStatus status = _tasks[i]->Tick();
    if (status == BehaviourStatus::Failure) continue;
    // One of these may still be running from an earlier frame.
    for (std::size_t lower = i + 1; lower < _tasks.size(); ++lower) _tasks[lower]->BreakOff();
    return status;
  }
  return BehaviourStatus::Failure;
}

}  // namespace Zorvan
