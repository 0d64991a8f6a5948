/*
 * Carries out the steps of the zombie's mind by asking the controller for movement, range tests
 * and effects, and turns the results into a status for the tree. The steps work on one shared
 * target: WithinZombieSight sets it, ChasePlayer and AttackPlayer measure the distance to it, and
 * ZombieWait clears it. Steps that take time note the game time in OnBegin and compare against it
 * in OnTick.
 */
#include "app/events/halloween/zombie/ZombieTasks.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {

// Seconds after which a strike that has not landed counts as a miss.
constexpr double LongestStrike = 5;

BehaviourStatus SuccessIf(bool isTrue) {
  return isTrue ? BehaviourStatus::Success : BehaviourStatus::Failure;
}

}  // namespace

// The target is a reference to the controller's variable in the tree, so what one task assigns is
// seen by the others.
ZombieTask::ZombieTask(ZombieController& zombie)
    : _zombieController(zombie), target(zombie.Target()) {}

double ZombieTask::Time() {
  return App::Current().Time().GameTime();
}

// The target must be set; callers check that first. The result stays squared: 10 units away gives
// 100, which is beyond a MaxFollowDistance of 81.
void ZombieTask::MeasureDistance() {
  _zombieController.DistanceToTarget =
      (target->Position() - _zombieController.Owner()->Position()).SqrLength();
}

void WalkAround::OnBegin() {
  _zombieController.WalkToDestination();
}

BehaviourStatus WalkAround::OnTick() {
  if (_zombieController.ArrivedToDestination()) _zombieController.NextDestination();
  return BehaviourStatus::Running;
}

BehaviourStatus WithinZombieSight::OnTick() {
  const Ref<CharacterBase>& player = PlayerDataManager::Current().PlayerCharacter;
  // The character may not be there yet, so it is looked up again on each tick until it is found.
  if (!_zombieController.PossibleTarget && player)
    _zombieController.PossibleTarget = player->Owner();
  if (!_zombieController.WithinSight()) return BehaviourStatus::Failure;
  target = _zombieController.PossibleTarget;
  return BehaviourStatus::Success;
}

void ChasePlayer::OnBegin() {
  _startTime = Time();
  _zombieController.Notice();
  _zombieController.ZombieGrowl();
  _zombieController.DecideTargetSide();
}

BehaviourStatus ChasePlayer::OnTick() {
  if (!target || Time() > _startTime + _zombieController.MaxChasingTime) {
    _zombieController.WaitIdle();
    // Giving up is a Success too, because a Failure would end the sequence before ZombieWait could
    // drop the target.
    return BehaviourStatus::Success;
  }
  MeasureDistance();
  _zombieController.WalkToPlayer();
  return BehaviourStatus::Running;
}

BehaviourStatus OutOfZombieSight::OnTick() {
  // This relies on the distance last measured in a chase or strike, and fails while there is no
  // target.
  return SuccessIf(target &&
                   _zombieController.DistanceToTarget > _zombieController.MaxFollowDistance);
}

void StopChasing::OnBegin() {
  _zombieController.WaitIdle();
}

BehaviourStatus WithinAttackDistance::OnTick() {
  return SuccessIf(_zombieController.WithinAttackRange(target.Get()));
}

void PrepareAttack::OnBegin() {
  _startTime = Time();
  _zombieController.PrepareAttack();
}

BehaviourStatus PrepareAttack::OnTick() {
  if (Time() <= _startTime + _zombieController.PrepareAttackTime) return BehaviourStatus::Running;
  return SuccessIf(_zombieController.WithinAttackRange(target.Get()));
}

void AttackPlayer::OnBegin() {
  if (_zombieController.TargetIsAttacking()) return;
  startTime = Time();
  _zombieController.StartAttack();
}

BehaviourStatus AttackPlayer::OnTick() {
  // While the player is purifying somebody the strike ends without a hit.
  if (_zombieController.TargetIsAttacking()) return BehaviourStatus::Success;
  if (!_zombieController.AttackHit) {
    const bool hasMissed = Time() > startTime + LongestStrike;
    return hasMissed ? BehaviourStatus::Success : BehaviourStatus::Running;
  }
  if (!target) return BehaviourStatus::Success;
  MeasureDistance();
  // The range is tested again at the moment of landing, so a target that stepped away in the
  // meantime is not hit.
  if (_zombieController.WithinAttackRange(target.Get()))
    _zombieController.SuccessfulAttack(*target);
  _zombieController.WaitIdle();
  return BehaviourStatus::Success;
}

void ZombieWait::OnBegin() {
  target = nullptr;
  _zombieController.WaitIdle();
  _startTime = Time();
}

BehaviourStatus ZombieWait::OnTick() {
  return _startTime + _zombieController.WaitingTime < Time() ? BehaviourStatus::Success
                                                             : BehaviourStatus::Running;
}

}  // namespace Zorvan
