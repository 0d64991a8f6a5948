#pragma once

#include "app/npc/people/INPCController.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class Outline;
class PlayerZone;

// Professor Zenmai on the guided tour. He waits for the visitor, who talks to him with a tap.
class ExpoTutorialDoctorNPCController : public Component, public INPCController {
 public:
  // The visitor is within his reach.
  ObservableValue<bool>& IsInteractableObservable() { return _isInteractable; }
  // From the tap until StopInteract.
  ObservableValue<bool>& IsInteractingObservable() { return _isInteracting; }

  bool IsInReach() const override { return _isInteractable.Value(); }
  void TryBeginInteract() override;
  void StopInteract() { _isInteracting.Set(false); }
  void SetHeadBubbleVisible(bool isVisible);
  void LookPlayerCharacter();

 protected:
  void OnCreate() override;

 private:
  ObservableValue<bool> _isInteractable;
  ObservableValue<bool> _isInteracting;

  ELEMENT(SceneObject, _interactTriggerObject);
  ELEMENT(NPCHeadFukidashi, _npcHeadBubble);
};

}  // namespace Zorvan
