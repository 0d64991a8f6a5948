#pragma once

#include "app/media/gallery/GalleryArtWork.h"
#include "app/world/interactables/ITalkKeyTarget.h"

namespace Zorvan {

class Outline;

// A work on a stand or in a showcase. It lights up while the player is near, and is looked at when
// that one taps it or presses E. What can be tapped lies on the layer GalleryObject.
class InteractableArtWork : public GalleryArtWork, public ITalkKeyTarget {
 public:
  enum class InteractableArtWorkType { TiltDisplay, Showcase };

  InteractableArtWorkType Type = InteractableArtWorkType::TiltDisplay;
  Ref<Outline> _outline;

  // The user wants to see it.
  UiEvent<SceneObject*> OnTapObject;

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerStay(Collider&) override {}
  void OnTriggerExit(Collider& other) override;

  bool IsInReach() const override;
  Task<bool> BeginByKeyAsync() override { return ConfirmAsync(); }

 protected:
  void OnCreate() override;

 private:
  void SetOutline(bool isOn);
  bool CanBeChosen() const;
  void OnTap(Vector2 screenPoint);
  Task<bool> ConfirmAsync();

  bool _isOpenPopDialog = false;
};

}  // namespace Zorvan
