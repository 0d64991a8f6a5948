/*
 * Corrects an avatar's limbs after its clips have posed them and slides the model between two
 * heights around a seat or bed. SetEnableFootIK begins the sinking, MotionTriggerLoopEnd the later
 * rise, and both run as tasks under one cancel source so that a new call can stop them. Apart from
 * that, each IK pass of the animator calls FitLimbs, which reads the current targets and weights.
 */
#include "app/avatar/motion/IKPositionFitter.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/animation/HumanIk.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/math/Math.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

// Metres a second, and seconds.
struct MotionSmoothAvatarPosParam {
  float MotionStartSmoothSpeed, MotionEndWaitTime, MotionEndSmoothSpeed;
};

MotionSmoothAvatarPosParam SmoothingOf(InteractableType type) {
  // With a drop of 0.3 metres a bed takes 1.5 seconds to sink into; getting up waits 3 seconds and
  // then rises for 1.
  return type == InteractableType::Bed ? MotionSmoothAvatarPosParam{0.2f, 3, 0.3f}
                                       : MotionSmoothAvatarPosParam{0.2f, 1, 0.5f};
}

}  // namespace

void IKPositionFitter::SetAnimator(Ref<Animator> animator) {
  _animator = animator;
  // The former animator must not go on calling FitLimbs beside the new one.
  _ikPass.Dispose();
  _ikPass = animator->IkPass().Subscribe(this, [this](HumanIk* ik) { FitLimbs(*ik); });
}

void IKPositionFitter::SetEnableFootIK(InteractableType interactableType, bool enabled,
                                       Vector3 defaultCharacterPos, Vector3 interactCharacterPos) {
  _interactableType = interactableType;
  _isFootIK = enabled && defaultCharacterPos.Y > interactCharacterPos.Y;
  // Stopped before the height is reset, or a slide still under way would move the model off again.
  _sliding.Cancel();
  _animator->Owner()->SetLocalPosition({});
  if (!_isFootIK) return;
  _defaultCharacterPos = defaultCharacterPos;
  _interactCharacterPos = interactCharacterPos;
  _sliding = CancelSource::Linked({LifeToken()});
  // Starts Drop() above the character, where the model stood before the character was put lower,
  // and ends at the character's own height.
  MoveModelAsync(Drop(), 0, SmoothingOf(interactableType).MotionStartSmoothSpeed, _sliding.Token())
      .Forget();
}

void IKPositionFitter::MotionTriggerLoopEnd() {
  if (_isFootIK) RaiseAsync().Forget();
}

Task<> IKPositionFitter::RaiseAsync() {
  const MotionSmoothAvatarPosParam smoothing = SmoothingOf(_interactableType);
  // Waits on the token of the sinking, so a new SetEnableFootIK calls this rise off too.
  co_await Delay(smoothing.MotionEndWaitTime, _sliding.Token());
  // The model may not have got all the way down.
  co_await MoveModelAsync(_animator->Owner()->LocalPosition().Y, Drop(),
                          smoothing.MotionEndSmoothSpeed, Restart(_sliding, {LifeToken()}));
}

Task<> IKPositionFitter::MoveModelAsync(float from, float to, float speed, CancelToken token) {
  for (float height = from;;) {
    _animator->Owner()->SetLocalPosition(_animator->Owner()->LocalPosition().WithY(height));
    // Exact equality is reached because MoveTowards stops on the target instead of passing it.
    // Equal heights end without waiting a frame.
    if (height == to) co_return;
    co_await NextFrame(token);
    height = Math::MoveTowards(height, to, speed * App::Current().Time().Delta());
  }
}

float IKPositionFitter::GetInteractionHeightOffset() const {
  if (_interactableType == InteractableType::Seat) return InteractSeatPositionHeightOffset;
  return _interactableType == InteractableType::Bed ? InteractSleepPositionHeightOffset : 0;
}

float IKPositionFitter::Drop() const {
  const float step = std::abs(_defaultCharacterPos.Y - _interactCharacterPos.Y);
  // From a height of 1 to a seat at 0.6 with an offset of 0.1 the model drops 0.3. An offset
  // greater than the step gives 0, not a rise.
  return std::max(step - GetInteractionHeightOffset(), 0.0f);
}

void IKPositionFitter::DisableHandIK() {
  _isHandIK = false;
  _leftHand = _rightHand = {};
}

void IKPositionFitter::FitLimbs(HumanIk& ik) const {
  const auto fitHand = [&](IkLimb limb, const Hand& hand) {
    if (_isHandIK && hand.Target) ik.Goal(limb).Reach(hand.Target->Position(), hand.Weight);
  };
  fitHand(IkLimb::RightHand, _rightHand);
  fitHand(IkLimb::LeftHand, _leftHand);
  if (!_isFootIK) return;
  FitFoot(ik, IkLimb::RightFoot);
  FitFoot(ik, IkLimb::LeftFoot);
}

void IKPositionFitter::FitFoot(HumanIk& ik, IkLimb foot) const {
  IkGoal& goal = ik.Goal(foot);
  // Cast from 0.3 above the ankle along the foot's own down, over 0.385 in all: for a level foot
  // that ends an ankle's height below it.
  const std::optional<RaycastHit> ground = Physics::Raycast(
      {goal.Position + _rayPositionOffset, goal.Rotation * Vector3::Down()}, rayRange(),
      Layers::GetMask({BACK_GROUND_LAYER_NAME, MAP_OBJECT_LAYER_NAME}));
  if (!ground) return;
  const float weight = goal.Position.Y - ground->Point.Y <= rayRange() ? 1 : 0;
  const SceneObject& model = *_animator->Owner();
  // The goal is the ankle, so it is held above the ground by its own height and the sole touches.
  goal.Reach(ground->Point + Vector3{0, _footIKOffset, 0}, weight);
  // Lays the foot flat on the slope, facing as the model does; on level ground under an upright
  // model this is just the model's rotation.
  goal.Rotation = Quaternion::FromToRotation(model.Up(), ground->Normal) * model.Rotation();
  goal.RotationWeight = goal.HintWeight = weight;
}

}  // namespace Zorvan
