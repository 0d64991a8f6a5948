/*
 * Plays one motion of the avatar from start to end: Active starts the named state, waits until the
 * animator is idle again, and resets position and rotation on both sides of it. Meanwhile an emote
 * or a hit can lead to OnInterrupt, which cleans up at once but doesn't cancel the coroutine; that
 * one ends by itself when the idle state comes back. The other helpers turn, hold and release the
 * character for the skills that wrap their own steps around Active.
 */
#include "app/events/halloween/player/SkillBase.h"

#include <limits>

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/events/halloween/player/SkillTakeDamage.h"
#include "engine/animation/Animator.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// A hundred frames of a phone that keeps up. Slower ones must not hold the player for longer.
constexpr double ShortestSeconds = 100 / 60.0;

}  // namespace

SkillBase::SkillBase(MiniGamePlayerController& controller, std::string stateName,
                     bool interruptible)
    : _currentController(&controller),
      _stateName(std::move(stateName)),
      _interruptible(interruptible) {}

CharacterBase* SkillBase::PlayerCharacter() const {
  return _currentController ? _currentController->Character().Get() : nullptr;
}

// Null without a character or without its avatar. CanBegin relies on this to keep a skill from
// starting then.
Animator* SkillBase::Animator() const {
  const CharacterBase* character = PlayerCharacter();
  return character && character->CharacterAvatar ? character->CharacterAvatar->Animator.Get()
                                                 : nullptr;
}

Task<> SkillBase::Active(CancelToken token) {
  if (!CanBegin()) co_return;
  _isAniPlaying = true;
  SubscribeInterrupt();
  ResetPosRotation();
  Animator()->Play(_stateName, static_cast<int>(_playLayer), 0);
  // Holds for 100 / 60, about 1.67 seconds, before idle is looked at for the first time, so even a
  // shorter motion counts as playing until then.
  co_await Delay(ShortestSeconds, token);
  co_await WaitUntil([this] { return IsIdle(); }, token);
  ResetPosRotation();
  UnSubscribeInterrupt();
  _isAniPlaying = false;
}

// An emote that broke it off, or a dialog, leaves the avatar in the usual idle state.
bool SkillBase::IsIdle() const {
  const Zorvan::Animator* animator = Animator();
  const int layer = static_cast<int>(_playLayer);
  // Nothing is left to wait for without an animator, so the wait in Active ends instead of going
  // on until it is cancelled.
  if (!animator) return true;
  const AnimatorName state = animator->CurrentState(layer).Name;
  // A state that is still pending counts as busy, even while the current one is idle.
  return !animator->HasPendingState(layer) &&
         (state == _currentController->IdleState() || state == ZorvanMotion::DefaultState);
}

void SkillBase::ResetPosRotation() {
  if (const auto motions = PlayerCharacter()->MotionController()) motions->ResetPosRotation();
}

// --- Ending early.

void SkillBase::SubscribeInterrupt() {
  // One that isn't interruptible subscribes to nothing; only CancelSkillInterrupt can still reach
  // its OnInterrupt.
  if (!_interruptible) return;
  const Ref<LiveCharacter> character = _currentController->Character();
  _interrupts.Add(character->ExecuteEmoteId.SubscribeChanges(character, [this] { OnInterrupt(); }));
  const auto hit = std::dynamic_pointer_cast<SkillTakeDamage>(
      _currentController->GetSkill(ESkillName::TakeDamage));
  // Null when the player has no such skill; then only an emote interrupts.
  if (hit) hit->InterruptByTakeDamage.Subscribe(_interrupts, [this] { OnInterrupt(); });
}

void SkillBase::UnSubscribeInterrupt() {
  _interrupts.Clear();
}

// Clears the flag right away, so IsPlaying is already false while Active may still be waiting for
// the idle state.
void SkillBase::OnInterrupt() {
  if (HalloweenGadget* gadget = Gadget()) gadget->PlayDefault();
  _currentController->ResetTwoHandsWeight();
  UnSubscribeInterrupt();
  _isAniPlaying = false;
}

// --- The character.

float SkillBase::CalDistanceTo(const Component& target) const {
  const CharacterBase* character = PlayerCharacter();
  if (!character) return std::numeric_limits<float>::max();
  return Vector3::Distance(character->Owner()->Position(), target.Owner()->Position());
}

void SkillBase::TurnTo(const Component& target) {
  SceneObject& body = *PlayerCharacter()->Owner();
  // Takes the target's place at the body's own height, so the avatar turns without tilting: from
  // height 0 towards a target at height 2 it looks at height 0.
  body.LookAt(target.Owner()->Position().WithY(body.Position().Y));
  // Otherwise it would turn back to where it was heading.
  const Ref<DefaultAvatarController> steps = PlayerCharacter()->AvatarController();
  steps->SetMagnitudeAndRot(steps->GetSpeedParam(), body.Rotation());
}

// Needs a ReleaseCharacter afterwards, which switches the controllers on again but leaves the
// speed at 0.
void SkillBase::HoldCharacter() {
  PlayerCharacter()->AvatarController()->SetSpeedParam(0);
  PlayerCharacter()->MotionController()->SetEnableCharacterControllers(false);
}

void SkillBase::ReleaseCharacter() {
  // Checked here, unlike in HoldCharacter, because the avatar can go away during the motion.
  const Ref<CharacterBase> character = PlayerCharacter();
  if (character && character->MotionController())
    character->MotionController()->SetEnableCharacterControllers(true);
}

}  // namespace Zorvan
