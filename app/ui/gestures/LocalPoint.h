#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// Where a pointer is in the units of the component's own rectangle.
inline std::optional<Vector2> LocalPoint(const Component& component, const PointerEvent& event) {
  return RectTransform::Of(component.Owner())->ToLocal(event.Position);
}

}  // namespace Zorvan
