#pragma once

#include "app/avatar/motion/MotionController.h"
#include "engine/animation/AnimationClip.h"
#include "engine/assets/Element.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

// On the prop of an emote: keeps the prop's own animator in step with the avatar's. The events of
// the prop's clips bear the names of the last five operations.
class EquipItemAnimatorController : public Component, public IAnimationEventReceiver {
 public:
  using MotionState = MotionController::MotionState;

  // Draws the hands to the prop's grips, until the prop is gone.
  void Initialize(Ref<IKPositionFitter> ikPositionFitter);
  void PlayIn(Animator& playerAnimator, MotionState motionState);
  void LoopEnd(Animator& playerAnimator, MotionState motionState);

  void OnAnimationEvent(const AnimationEvent& event) override;
  void SetLeftHandWeightAnimEvent(float weight);
  void SetRightHandWeightAnimEvent(float weight);
  // An effect that the prop lacks is passed over.
  void PlayEffect(int index);
  void PauseEffect(int index);
  void StopEffect(int index);

 protected:
  void OnDestroyed() override;

 private:
  ParticleSystem* EffectAt(int index) const;

  OPTIONAL_ELEMENT(SceneObject, _leftHandIKPoint);
  OPTIONAL_ELEMENT(SceneObject, _rightHandIKPoint);
  OPTIONAL_ELEMENT_LIST(ParticleSystem, _effects);
  Ref<IKPositionFitter> _ikPositionFitter;
};

}  // namespace Zorvan
