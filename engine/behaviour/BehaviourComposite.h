#pragma once

#include <memory>
#include <vector>

#include "engine/behaviour/BehaviourTask.h"

namespace Zorvan {

// A task made of others.
class BehaviourComposite : public BehaviourTask {
 public:
  // Puts a task at the end; gives this one back, so that a tree can be written as it reads.
  template <class T, class... Arguments>
  T& Add(Arguments&&... arguments) {
    auto task = std::make_unique<T>(std::forward<Arguments>(arguments)...);
    T& added = *task;
    _tasks.push_back(std::move(task));
    return added;
  }
  void BreakOff() override;

 protected:
  std::vector<std::unique_ptr<BehaviourTask>> _tasks;
};

// One after the other, until one fails.
class BehaviourSequence final : public BehaviourComposite {
 protected:
  void OnBegin() override { _current = 0; }
  BehaviourStatus OnTick() override;

 private:
  std::size_t _current = 0;
};

// The first that does not fail. Those before the running one are tried anew in every frame, and
// break it off as soon as they have something to do.
class BehaviourSelector final : public BehaviourComposite {
 protected:
  BehaviourStatus OnTick() override;
};

}  // namespace Zorvan
