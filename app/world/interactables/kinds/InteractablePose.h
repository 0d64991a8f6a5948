/*
 * Common ground of beds and seats, which supply their tap targets and offsets while placing, IK
 * and release are done here.
 */
#pragma once

#include "app/world/interactables/InteractableObject.h"

namespace Zorvan {

// Furniture on which the user stays until the motion's loop ends.
class InteractablePose : public InteractableObject {
 public:
  SceneObject* PlayerInteractStart() const { return _playerInteractStart; }

 protected:
  void OnCreate() override;
  void OnPlayerTriggerEnter() override { SetPlacesActive(true); }
  void OnPlayerTriggerExit() override { SetPlacesActive(false); }
  void OnInteractFinish() override;
  void OnNewBody() override;

  // Needs a motion controller, so callers check for one first.
  void Place(CharacterBase& user, float heightOffset, float forwardOffset);

 private:
  void SetPlacesActive(bool isActive) {
    // Asks the virtual InteractColliders(), so a bed switches its sleeping place and a seat its
    // sitting place.
    for (SceneObject* place : InteractColliders()) place->SetActive(isActive);
  }

  ELEMENT(SceneObject, _playerInteractStart);
};

}  // namespace Zorvan
