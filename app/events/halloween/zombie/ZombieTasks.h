#pragma once

#include "engine/behaviour/BehaviourTask.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

class ZombieController;

// The steps of a zombie's mind. Each is a thin one over its controller.
class ZombieTask : public BehaviourTask {
 public:
  explicit ZombieTask(ZombieController& zombie);

 protected:
  static double Time();
  void MeasureDistance();

  ZombieController& _zombieController;
  // Whom the zombie pursues; all its tasks share it.
  Ref<SceneObject>& target;
};

class WalkAround final : public ZombieTask {
  using ZombieTask::ZombieTask;
  void OnBegin() override;
  BehaviourStatus OnTick() override;
};

// Takes the player for its target.
class WithinZombieSight final : public ZombieTask {
  using ZombieTask::ZombieTask;
  BehaviourStatus OnTick() override;
};

class ChasePlayer final : public ZombieTask {
  using ZombieTask::ZombieTask;
  void OnBegin() override;
  BehaviourStatus OnTick() override;

  double _startTime = 0;
};

class OutOfZombieSight final : public ZombieTask {
  using ZombieTask::ZombieTask;
  BehaviourStatus OnTick() override;
};

class StopChasing final : public ZombieTask {
  using ZombieTask::ZombieTask;
  void OnBegin() override;
  BehaviourStatus OnTick() override { return BehaviourStatus::Success; }
};

class WithinAttackDistance final : public ZombieTask {
  using ZombieTask::ZombieTask;
  BehaviourStatus OnTick() override;
};

class PrepareAttack final : public ZombieTask {
  using ZombieTask::ZombieTask;
  void OnBegin() override;
  BehaviourStatus OnTick() override;

  double _startTime = 0;
};

class AttackPlayer final : public ZombieTask {
  using ZombieTask::ZombieTask;
  void OnBegin() override;
  BehaviourStatus OnTick() override;

  double startTime = 0;
};

// Lets go of its target.
class ZombieWait final : public ZombieTask {
  using ZombieTask::ZombieTask;
  void OnBegin() override;
  BehaviourStatus OnTick() override;

  double _startTime = 0;
};

}  // namespace Zorvan
