#pragma once

#include "engine/core/SceneObject.h"

namespace Zorvan {

class Animator;
class HumanIk;

// On an avatar's model: draws both hands to the gadget, as far as the motions ask for it.
class TwoHandsWeight : public Component {
 public:
  // 0 leaves a hand to the motion, 1 puts it on its grip.
  void OnSetLeftHandWeight(float weight) { _weightLeft = weight; }
  void OnSetRightHandWeight(float weight) { _weightRight = weight; }

 protected:
  void OnCreate() override;

 private:
  void ReachForGrips(HumanIk& ik);
  SceneObject* Find(Ref<SceneObject>& point, const char* name) const;

  Ref<Animator> _animator;
  Ref<SceneObject> _leftHandIKPoint;
  Ref<SceneObject> _rightHandIKPoint;
  float _weightLeft = 0;
  float _weightRight = 0;
};

}  // namespace Zorvan
