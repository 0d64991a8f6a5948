/*
 * Draws the hands to grips found by name, in the animator's IK pass and as strongly as the weights
 * last set.
 */
#include "app/events/halloween/player/TwoHandsWeight.h"

#include "app/core/util/SceneObjectExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/animation/HumanIk.h"

namespace Zorvan {

void TwoHandsWeight::OnCreate() {
  _animator = Get<Animator>();
  _animator->IkPass().Subscribe(this, [this](HumanIk* ik) { ReachForGrips(*ik); });
}

void TwoHandsWeight::ReachForGrips(HumanIk& ik) {
  // At 0 the grip isn't even looked up.
  if (_weightLeft > 0) {
    if (const SceneObject* grip = Find(_leftHandIKPoint, "LeftHandIKPoint"))
      ik.Goal(IkLimb::LeftHand).Reach(grip->Position(), _weightLeft);
  }
  if (_weightRight > 0) {
    if (const SceneObject* grip = Find(_rightHandIKPoint, "RightHandIKPoint"))
      ik.Goal(IkLimb::RightHand).Reach(grip->Position(), _weightRight);
  }
}

// Another gadget brings grips of its own.
SceneObject* TwoHandsWeight::Find(Ref<SceneObject>& point, const char* name) const {
  // Searches only while the point is empty; a name that isn't found leaves it so, and the next
  // call searches again.
  if (!point) point = SceneObjectExtensions::FindChildName(*Owner(), name);
  return point;
}

}  // namespace Zorvan
