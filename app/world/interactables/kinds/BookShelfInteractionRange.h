/*
 * Ties one trigger volume to its shelf and remembers whether the player is inside.
 */
#pragma once

#include "app/world/interactables/kinds/InteractableBookShelf.h"
#include "engine/assets/Element.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

// The spot in front of one book.
class BookShelfInteractionRange : public Component, public ITriggerListener {
 public:
  Ref<InteractableBookShelf> bookshelfObject;
  // The shelf keeps its outline for as long as one of its ranges has this set.
  bool IsEntered = false;

  void SwitchBookshelfOutline();

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
};

}  // namespace Zorvan
