/*
 * Stands between an animator and the game's skills. An event arrives in OnAnimationEvent, goes to
 * the operation of its name and from there to the handler set for it. HalloweenPlayer sets the
 * handlers when it sets up a body.
 */
#pragma once

#include <functional>

#include "engine/animation/AnimationClip.h"
#include "engine/core/Component.h"

namespace Zorvan {

// On an avatar's animator: hands the events of the game's motions, which bear the names of these
// operations, to the skills and the hands.
class HalloweenPlayerAnimEvent : public Component, public IAnimationEventReceiver {
 public:
  // Each handler has room for one listener, and a new assignment replaces the old one.
  std::function<void(float weight)> OnSetLeftHandWeight;
  std::function<void(float weight)> OnSetRightHandWeight;
  std::function<void()> OnCheckCleanRubbish;
  std::function<void()> OnPlayCleanRubbishSound;
  std::function<void(bool active)> OnPlayCleanRubbishFx;
  std::function<void()> OnCheckAttackZombie;
  std::function<void()> OnPlayAttackZombieSound;
  std::function<void(bool active)> OnPlayAttackZombieFx;

  void SetLeftHandWeight(float weight) { Call(OnSetLeftHandWeight, weight); }
  void SetRightHandWeight(float weight) { Call(OnSetRightHandWeight, weight); }
  void CheckCleanRubbish() { Call(OnCheckCleanRubbish); }
  void PlayCleanRubbishSound() { Call(OnPlayCleanRubbishSound); }
  void PlayCleanRubbishFx(int active) { Call(OnPlayCleanRubbishFx, active == 1); }
  void CheckAttackZombie() { Call(OnCheckAttackZombie); }
  void PlayAttackZombieSound() { Call(OnPlayAttackZombieSound); }
  void PlayAttackZombieFx(int active) { Call(OnPlayAttackZombieFx, active == 1); }

  void OnAnimationEvent(const AnimationEvent& event) override;

 private:
  template <class F, class... TArgs>
  static void Call(const F& handler, TArgs... args) {
    // An empty std::function throws when it is called, so an event without a handler is dropped
    // here.
    if (handler) handler(args...);
  }
};

}  // namespace Zorvan
