/*
 * A window with two states, 0 for closed and 1 for open, whose activator can be tapped only while
 * the player is in range. Listeners may follow one window through its State or all of them through
 * the static stream.
 */
#pragma once

#include "app/world/interactables/InteractableObject.h"

namespace Zorvan {

class Animator;

// The window to the balcony.
class InteractableSlidingDoor : public InteractableObject {
 public:
  // Any of them; says whether it is open now.
  static Stream<bool>& SwitchedObservable();
  // The curtains read the same State and can be used only at 0, so 0 must go on meaning closed.
  bool IsOpen() const { return State.Value() != 0; }
  void SetIsOpen(bool isOpen) { State.Set(isOpen ? 1 : 0); }

  InteractableType Type() const override { return InteractableType::SlidingDoor; }
  Objects InteractColliders() const override { return {_slidingDoorActivator}; }
  std::string ConfirmMessage() const override;

  static void AddKind();

 protected:
  void OnFirstFrame() override;
  void OnPlayerTriggerEnter() override { _slidingDoorActivator->SetActive(true); }
  void OnPlayerTriggerExit() override { _slidingDoorActivator->SetActive(false); }
  std::vector<std::int32_t> GetAllStateIds() const override { return {0, 1}; }
  Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) override;

 private:
  void OnStateChanged();

  // May be empty until the first frame, when one is sought among the parents.
  Ref<Animator> _doorAnimator;
  ELEMENT(SceneObject, _slidingDoorActivator);
};

}  // namespace Zorvan
