#pragma once

#include "app/world/interactables/InteractableObject.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

// They can be drawn while the window is closed, and show the shadow of the cat that waits outside.
class InteractableCurtains : public InteractableObject {
 public:
  bool IsOpen() const { return State.Value() != 0; }
  void SetIsOpen(bool isOpen) { State.Set(isOpen ? 1 : 0); }
  void SwitchOnOffCat(bool isCatReady, int nftItemsNum);
  // Whether they can be tapped.
  void SetActive(bool isActive);

  InteractableType Type() const override { return InteractableType::Curtains; }
  Objects InteractColliders() const override;
  bool AllowPlayMotion() const override { return false; }
  std::string ConfirmMessage() const override;

 protected:
  void OnCreate() override;
  void OnFirstFrame() override;
  void OnInitialized() override;
  void OnPlayerTriggerEnter() override { EnableColliders(true); }
  void OnPlayerTriggerExit() override { EnableColliders(false); }
  std::vector<std::int32_t> GetAllStateIds() const override { return {0, 1}; }
  Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) override;

 private:
  void SetCurtainState();
  // Only those of the present state are ever on.
  void EnableColliders(bool isEnabled);

  OPTIONAL_ELEMENT(SceneObject, _closedCurtain);
  OPTIONAL_ELEMENT(SceneObject, _openCurtain);
  ELEMENT(SceneObject, _catOnlySilhouette);
  ELEMENT(SceneObject, _cardBoardOnlySilhouette);
  ELEMENT(Collider, _closedCurtainCollider);
  ELEMENT(Collider, _openCurtainColliderLeft);
  ELEMENT(Collider, _openCurtainColliderRight);
  ELEMENT(Collider, _interactableRangeTrigger);
  std::vector<Ref<SceneObject>> _cardBoardOnlySilhouetteList;
};

}  // namespace Zorvan
