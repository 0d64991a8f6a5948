/*
 * A lamp whose state is one number, 0 for off and 1 for on. Its activator is both the tap target
 * and what the range switches, so the lamp can be tapped only while that object is active.
 */
#pragma once

#include "app/world/interactables/InteractableObject.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

class Renderer;

class InteractableLamp : public InteractableObject {
 public:
  static void AddKind();

  // Anything but 0 counts as on, though only 0 and 1 are listed as states.
  bool IsOn() const { return State.Value() != 0; }
  void SetIsOn(bool isOn) { State.Set(isOn ? 1 : 0); }

  InteractableType Type() const override { return InteractableType::Lamp; }
  Objects InteractColliders() const override { return {_lampActivator}; }
  std::string ConfirmMessage() const override;

 protected:
  void OnFirstFrame() override;
  void OnPlayerTriggerEnter() override { _lampActivator->SetActive(true); }
  void OnPlayerTriggerExit() override { _lampActivator->SetActive(false); }
  std::vector<std::int32_t> GetAllStateIds() const override { return {0, 1}; }
  Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) override;
  void OnInteractFinish() override;

 private:
  void OnStateChanged();

  Ref<Renderer> _lampLightRenderer;
  ELEMENT(SceneObject, _lampActivator);
  // Switched fully on or off, while the renderer keeps a tenth of its glow.
  std::vector<Ref<SceneObject>> _lightSources;
  // As it was made, which is switched on.
  Color _glow;
};

}  // namespace Zorvan
