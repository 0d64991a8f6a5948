/*
 * Tells the shelf when the local player steps into or out of the spot before one book, passing its
 * own object so that the shelf can find the book.
 */
#include "app/world/interactables/kinds/BookShelfInteractionRange.h"

#include "app/avatar/character/PlayerZone.h"
#include "engine/render/Outline.h"

namespace Zorvan {

void BookShelfInteractionRange::SwitchBookshelfOutline() {
  bookshelfObject->OutLineScript->SetEnabled(!bookshelfObject->OutLineScript->IsEnabled());
}

// Walls and furniture touch it too: every layer meets every other here.
void BookShelfInteractionRange::OnTriggerEnter(Collider& other) {
  if (!ColliderExtension::IsMyPlayerCollider(other)) return;
  IsEntered = true;
  bookshelfObject->OnChildRangeEnter(Owner());
}

void BookShelfInteractionRange::OnTriggerExit(Collider& other) {
  if (!ColliderExtension::IsMyPlayerCollider(other)) return;
  // Cleared before the shelf is told, since the shelf then reads this flag of its ranges.
  IsEntered = false;
  bookshelfObject->OnChildRangeExit(Owner());
}

}  // namespace Zorvan
