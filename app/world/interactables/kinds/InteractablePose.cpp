/*
 * Puts a user on a piece of furniture and holds them there with IK until the use ends. Subclasses
 * call Place from their interaction, which is run again when the user gets a new body.
 */
#include "app/world/interactables/kinds/InteractablePose.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/MotionController.h"
#include "engine/core/Layers.h"

namespace Zorvan {

void InteractablePose::OnCreate() {
  InteractableObject::OnCreate();
  for (SceneObject* part : Owner()->Descendants(true)) {
    if (part != Owner()) part->Layer = Layers::NameToLayer("InteractionObject");
  }
  // Set after the loop, since the range may be one of the parts that were just given the other
  // layer.
  RangeObject()->Layer = Layers::NameToLayer("InteractableRange");
}

void InteractablePose::Place(CharacterBase& user, float heightOffset, float forwardOffset) {
  const Vector3 start = _playerInteractStart->Position();
  // Height goes along the world's up, forward along the start's own facing: from (0, 0, 0) facing
  // +z, a height of 0.5 and a forward of 0.2 give (0, 0.5, 0.2).
  user.Owner()->SetPositionAndRotation(
      start + _playerInteractStart->Forward() * forwardOffset + Vector3::Up() * heightOffset,
      _playerInteractStart->Rotation());
  MotionController()->SetEnableIK(Type(), true, InitialPosition(), start);
}

// It may have another size, and its feet are free.
void InteractablePose::OnNewBody() {
  InteractableObject::OnNewBody();
  if (User()) InteractInternalAsync(User(), LifeToken()).Forget();
}

void InteractablePose::OnInteractFinish() {
  if (const auto motions = MotionController()) motions->SetEnableIK(Type(), false);
  InteractableObject::OnInteractFinish();
}

}  // namespace Zorvan
