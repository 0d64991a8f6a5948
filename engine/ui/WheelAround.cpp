/*
 * Passes a wheel event outward from page to page until one can move vertically. The search begins
 * at the parent.
 */
#include "engine/ui/WheelAround.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

bool WheelAround(const SceneObject& object, PointerEvent& event) {
  // A tie counts as sideways, so an event without movement ends here too.
  const bool isSideways = std::abs(event.Scroll.X) >= std::abs(event.Scroll.Y);
  if (isSideways || !object.Parent()) return false;
  auto* page = object.Parent()->GetInParents<ScrollView>();
  if (!page) return false;
  // With a viewport of 600, a content of 600.5 does not count as movable.
  const bool isMovable = page->IsActiveAndEnabled() && page->Vertical && page->Content() &&
                         page->Content()->Height() > page->Viewport()->Height() + 1;
  if (!isMovable) return WheelAround(*page->Owner(), event);
  return EventSystem::Send(page->Owner(), &IScrollHandler::OnScroll, event);
}

}  // namespace Zorvan
