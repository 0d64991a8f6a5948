/*
 * Recomputes whether the shared Outline is enabled whenever a registered object's ReadyState
 * changes, since one object's new state alone doesn't settle it.
 */
#include "app/world/interactables/InteractableOutline.h"

#include <algorithm>

#include "app/world/interactables/InteractableObject.h"
#include "engine/core/Needed.h"
#include "engine/render/Outline.h"

namespace Zorvan {

void InteractableOutline::Register(InteractableObject& object) {
  _interactableObjects.push_back(&object);
  object.ReadyState.Subscribe(this, [this] { UpdateDisplay(); });
}

void InteractableOutline::UpdateDisplay() {
  const auto any = [&](InteractableReadyState state) {
    return std::ranges::any_of(_interactableObjects, [&](const Ref<InteractableObject>& object) {
      // An empty Ref matches no state, so it neither lights nor darkens the line.
      return object && object->ReadyState.Value() == state;
    });
  };
  Needed(*this, Get<Outline>())
      .SetEnabled(any(InteractableReadyState::Ready) &&
                  !any(InteractableReadyState::LocalInteracting));
}

}  // namespace Zorvan
