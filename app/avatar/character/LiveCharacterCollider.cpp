/*
 * Keeps a trigger capsule enabled exactly when movement is reported disabled. OnCreate needs the
 * movement controller and the character's capsule on the same object already, since it uses both
 * unchecked.
 */
#include "app/avatar/character/LiveCharacterCollider.h"

#include "app/avatar/motion/DefaultAvatarController.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/CharacterController.h"

namespace Zorvan {

void LiveCharacterCollider::OnCreate() {
  auto* movement = Get<DefaultAvatarController>();
  _capsule = AddTriggerLike(*Get<CharacterController>(), *Owner());
  _capsule->SetEnabled(!movement->IsEnabled());
  movement->IsEnableObservable().Subscribe(
      _capsule, [capsule = _capsule](bool isMoving) { capsule->SetEnabled(!isMoving); });
}

void LiveCharacterCollider::SetCenterPos(Vector3 center) {
  // While the character moves the centre is left alone, so after switching on it is out of date
  // until the next call.
  if (_capsule->IsEnabled()) _capsule->Center = center;
}

CapsuleCollider* LiveCharacterCollider::AddTriggerLike(const CapsuleCollider& shape,
                                                       SceneObject& object) {
  auto* trigger = object.Add<CapsuleCollider>();
  trigger->IsTrigger = true;
  trigger->Center = shape.Center;
  trigger->Radius = shape.Radius;
  trigger->Height = shape.Height;
  return trigger;
}

}  // namespace Zorvan
