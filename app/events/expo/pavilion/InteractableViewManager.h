#pragma once

#include "app/events/expo/pavilion/InteractableViewObject.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

// Lets the player use the things of the pavilion: with a tap, or the nearest one with the key that
// talks to people.
class InteractableViewManager : public Component, protected MainServices {
 public:
  Ref<CharacterBase> MyPlayerCharacter() const;
  void TryBeginInteract(InteractableViewObject& object);

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;
  // Whatever lies over the screen, as with the back key.
  static void ClosePanels();

  // In the order in which a tap looks for them.
  OPTIONAL_ELEMENT_LIST(InteractableViewObject, _interactableObjects);

 private:
  void Clicked(Vector2 screenPoint);
  InteractableViewObject* FindNearest() const;
};

}  // namespace Zorvan
