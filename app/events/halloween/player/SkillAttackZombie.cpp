#include "app/events/halloween/player/SkillAttackZombie.h"

#include "app/events/halloween/zombie/ZombieController.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

SkillAttackZombie::SkillAttackZombie(MiniGamePlayerController& controller)
    : SkillBase(controller, "Attack", true) {}

Task<> SkillAttackZombie::Active(CancelToken token) {
  if (!CanBegin()) co_return;
  const Ref<ZombieController> target = GetNearestZombie();
  if (!target) co_return;
  _target = target;
  // Also when the player vanishes meanwhile. An attack that was broken off may end during the next.
  const AtEnd over([this, target] {
    if (_target == target) LetTargetGo();
  });
  target->ReceiveAttack();
  TurnTo(*target);
  HoldCharacter();
  if (HalloweenGadget* gadget = Gadget()) gadget->PlayFightOff();
  co_await SkillBase::Active(token);
  ReleaseCharacter();
}

Ref<ZombieController> SkillAttackZombie::GetNearestZombie() const {
  Ref<ZombieController> nearest;
  float best = AttackableDistance;
  for (ZombieController* zombie : App::Current().Scenes().FindAll<ZombieController>()) {
    // One on its way home would cost the power for nothing.
    if (zombie->IsPurified()) continue;
    const float distance = CalDistanceToTarget(*zombie);
    if (distance > best) continue;
    best = distance;
    nearest = zombie;
  }
  return nearest;
}

float SkillAttackZombie::CalDistanceToTarget(const ZombieController& target) const {
  return CalDistanceTo(target);
}

// Of two who purify the same one the second hits nobody, and keeps their power.
void SkillAttackZombie::OnCheckAttackZombie() {
  if (!_target || _target->IsPurified() || CalDistanceToTarget(*_target) > AttackableDistance)
    return;
  std::exchange(_target, nullptr)->Die(_currentController->IsLocal());
}

void SkillAttackZombie::OnPlayAttackZombieSound() {
  if (HalloweenGadget* gadget = Gadget()) gadget->PlayFightOffSound();
}

void SkillAttackZombie::OnPlayAttackZombieFx(bool active) {
  if (HalloweenGadget* gadget = Gadget()) gadget->PlayFightOffFx(active);
}

void SkillAttackZombie::OnInterrupt() {
  SkillBase::OnInterrupt();
  LetTargetGo();
}

void SkillAttackZombie::LetTargetGo() {
  if (const auto missed = std::exchange(_target, nullptr)) missed->ResetAfterPlayerInterrupt();
}

}  // namespace Zorvan
