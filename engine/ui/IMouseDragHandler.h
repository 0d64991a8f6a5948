#pragma once

#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

// Takes the drags of the mouse alone. A finger drags what lies around it.
struct IMouseDragHandler : IDragHandler {};

}  // namespace Zorvan
