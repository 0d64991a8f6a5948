/*
 * Makes a poster tappable while the player is near it and there is something to show. Entering the
 * range asks Asset() and switches the tap target on only for an answer that isn't null; leaving
 * the range switches it off.
 */
#pragma once

#include "app/ui/MainServices.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

class Renderer;
struct MasterWebviewDisplay;
struct MasterWebviewDisplayAsset;

// A poster that opens a web page. What it shows is looked up anew each time, since terms end.
class InteractableWebviewDisplay : public InteractableObject, private MainServices {
 public:
  static void AddKind();
  using InteractableObject::Initialize;
  void Initialize(const MasterWebviewDisplay& data);

  InteractableType Type() const override { return InteractableType::Display; }
  Objects InteractColliders() const override { return {_interactCollider}; }
  std::string ConfirmMessage() const override;

 protected:
  void OnDestroyed() override;
  // The range is the object that carries _activateCollider, which need not be the one that is
  // tapped.
  SceneObject* RangeObject() const override { return _activateCollider->Owner(); }
  // Asked on each entry, so a poster found without an asset stays dead to taps until a later entry
  // finds one.
  void OnPlayerTriggerEnter() override { _interactCollider->SetActive(Asset() != nullptr); }
  void OnPlayerTriggerExit() override { _interactCollider->SetActive(false); }
  Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) override;

 private:
  const MasterWebviewDisplayAsset* Asset() const;
  Task<> Display();
  void Release();

  ELEMENT(SceneObject, _interactCollider);
  ELEMENT(Collider, _activateCollider);
  std::vector<Ref<Renderer>> _imageRenderer;
  const MasterWebviewDisplay* _displayData = nullptr;
  std::string _loadedKey;
  CancelSource _loading;
};

}  // namespace Zorvan
