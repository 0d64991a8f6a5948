#pragma once

#include "app/avatar/motion/InteractableType.h"
#include "engine/assets/Element.h"
#include "engine/core/Subscription.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Animator;
class HumanIk;
enum class IkLimb;

// On an avatar's model: keeps the feet on the floor at a seat or a bed that lies lower than where
// the character stood, and the hands on the prop of an emote.
class IKPositionFitter : public Component {
 public:
  static constexpr const char* BACK_GROUND_LAYER_NAME = "BackGroundObject";
  static constexpr const char* MAP_OBJECT_LAYER_NAME = "MapObject";

  // Where seats and beds put the character, from their own point.
  float InteractSeatPositionHeightOffset = 0;
  float InteractSeatPositionForwardOffset = 0;
  float InteractSleepPositionHeightOffset = 0;
  float InteractSleepPositionForwardOffset = 0;

  void SetAnimator(Ref<Animator> animator);

  // The model stays at its former height at first, and then sinks to the character.
  void SetEnableFootIK(InteractableType interactableType, bool enabled,
                       Vector3 defaultCharacterPos = {}, Vector3 interactCharacterPos = {});
  // Lets it rise again while it gets up.
  void MotionTriggerLoopEnd();
  float GetInteractionHeightOffset() const;

  void EnableHandIK() { _isHandIK = true; }
  void DisableHandIK();
  void SetLeftHandIKPosition(Ref<SceneObject> target) { _leftHand.Target = target; }
  void SetRightHandIKPosition(Ref<SceneObject> target) { _rightHand.Target = target; }
  void SetLeftHandWeight(float weight) { _leftHand.Weight = weight; }
  void SetRightHandWeight(float weight) { _rightHand.Weight = weight; }

 private:
  struct Hand {
    Ref<SceneObject> Target;
    float Weight = 0;
  };

  float Drop() const;
  Task<> MoveModelAsync(float from, float to, float speed, CancelToken token);
  Task<> RaiseAsync();
  void FitLimbs(HumanIk& ik) const;
  void FitFoot(HumanIk& ik, IkLimb foot) const;
  float rayRange() const { return _footIKOffset + _rayPositionOffset->Y; }

  // The height of our avatars' ankles.
  TUNED(float, _footIKOffset, 0.085f);
  TUNED(Vector3, _rayPositionOffset, Vector3{0, 0.3f, 0});

  Ref<Animator> _animator;
  Subscription _ikPass;
  InteractableType _interactableType = InteractableType::None;
  bool _isFootIK = false;
  Vector3 _defaultCharacterPos, _interactCharacterPos;
  CancelSource _sliding;
  bool _isHandIK = false;
  Hand _leftHand, _rightHand;
};

}  // namespace Zorvan
