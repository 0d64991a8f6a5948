/*
 * Plays a prop's clips in time with the avatar that holds it and ties the avatar's hands to the
 * prop. PlayIn and LoopEnd listen for the avatar's animator entering its loop states and start the
 * matching phase on the prop's own animator. Events in the prop's clips then come back through
 * OnAnimationEvent, which sets the hands' weights and runs the effects.
 */
#include "app/avatar/motion/EquipItemAnimatorController.h"

#include "app/avatar/motion/IKPositionFitter.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "engine/animation/Animator.h"

namespace Zorvan {

namespace {

constexpr AnimatorName InState = "in";

}  // namespace

void EquipItemAnimatorController::Initialize(Ref<IKPositionFitter> ikPositionFitter) {
  // A prop without grips does not keep the fitter, so its end leaves the hands alone as well.
  if (!_leftHandIKPoint && !_rightHandIKPoint) return;
  _ikPositionFitter = ikPositionFitter;
  if (_leftHandIKPoint) _ikPositionFitter->SetLeftHandIKPosition(_leftHandIKPoint.Get());
  if (_rightHandIKPoint) _ikPositionFitter->SetRightHandIKPosition(_rightHandIKPoint.Get());
  _ikPositionFitter->EnableHandIK();
}

void EquipItemAnimatorController::PlayIn(Animator& playerAnimator, MotionState motionState) {
  const Ref<Animator> own = Get<Animator>();
  // The value of the motion state doubles as the index of the animator layer.
  const int layer = static_cast<int>(motionState);
  if (!own) return;
  // The avatar may have entered the state before the prop was ready; that entry is past, so
  // waiting for it would leave the prop still.
  if (playerAnimator.CurrentState(layer).Name == ZorvanMotion::EmoteLoopInState) {
    return own->Play(InState);
  }
  // The subscription is bound to the prop's animator, which the callback uses.
  playerAnimator.StateEntered().Subscribe(own, [own, layer](const AnimatorStateInfo& state) {
    if (state.Layer == layer && state.Name == ZorvanMotion::EmoteLoopInState) own->Play(InState);
  });
}

void EquipItemAnimatorController::LoopEnd(Animator& playerAnimator, MotionState motionState) {
  const Ref<Animator> own = Get<Animator>();
  const int layer = static_cast<int>(motionState);
  if (!own) return;
  playerAnimator.StateEntered().Subscribe(own, [own, layer](const AnimatorStateInfo& state) {
    if (state.Layer != layer || state.Name != ZorvanMotion::EmoteLoopEndState) return;
    own->SetTrigger(ZorvanMotion::LoopEndTrigger);
  });
}

void EquipItemAnimatorController::OnAnimationEvent(const AnimationEvent& event) {
  // Limited before the conversion, as a float out of an int's range must not be cast. Both bounds
  // miss the list: with three effects, 7 becomes 3 and -5 becomes -1, and EffectAt finds nothing
  // for either.
  const int index = static_cast<int>(std::clamp<float>(event.Number, -1, _effects.size()));
  if (event.Name == "SetLeftHandWeightAnimEvent") SetLeftHandWeightAnimEvent(event.Number);
  if (event.Name == "SetRightHandWeightAnimEvent") SetRightHandWeightAnimEvent(event.Number);
  if (event.Name == "PlayEffect") PlayEffect(index);
  if (event.Name == "PauseEffect") PauseEffect(index);
  if (event.Name == "StopEffect") StopEffect(index);
}

void EquipItemAnimatorController::SetLeftHandWeightAnimEvent(float weight) {
  if (_ikPositionFitter) _ikPositionFitter->SetLeftHandWeight(weight);
}

void EquipItemAnimatorController::SetRightHandWeightAnimEvent(float weight) {
  if (_ikPositionFitter) _ikPositionFitter->SetRightHandWeight(weight);
}

ParticleSystem* EquipItemAnimatorController::EffectAt(int index) const {
  return index >= 0 && index < std::ssize(_effects) ? _effects[index] : nullptr;
}

void EquipItemAnimatorController::PlayEffect(int index) {
  ParticleSystem* effect = EffectAt(index);
  // An effect in full flow is not started over by a repeated event; one that is switched off or
  // has ceased to emit is.
  if (!effect || (effect->IsActive() && effect->IsEmitting())) return;
  effect->SetActive(true);
  effect->Play();
}

void EquipItemAnimatorController::PauseEffect(int index) {
  if (ParticleSystem* effect = EffectAt(index)) effect->Pause();
}

void EquipItemAnimatorController::StopEffect(int index) {
  if (ParticleSystem* effect = EffectAt(index)) effect->Stop();
}

void EquipItemAnimatorController::OnDestroyed() {
  if (_ikPositionFitter) _ikPositionFitter->DisableHandIK();
}

}  // namespace Zorvan
