#pragma once

#include "app/events/halloween/player/SkillBase.h"

namespace Zorvan {

class ZombieController;

// Purifies the nearest zombie.
class SkillAttackZombie : public SkillBase {
 public:
  static constexpr float AttackableDistance = 2;

  explicit SkillAttackZombie(MiniGamePlayerController& controller);

  Task<> Active(CancelToken token) override;

  // None within reach.
  Ref<ZombieController> GetNearestZombie() const;
  float CalDistanceToTarget(const ZombieController& target) const;

  // At their moments in the motion.
  void OnCheckAttackZombie();
  void OnPlayAttackZombieSound();
  void OnPlayAttackZombieFx(bool active);

 protected:
  void OnInterrupt() override;

 private:
  void LetTargetGo();

  // Until it is purified or goes on.
  Ref<ZombieController> _target;
};

}  // namespace Zorvan
