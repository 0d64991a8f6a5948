#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// On the button by which a form is left as it is, so that the back key can press it.
class WayOut : public Component {};

}  // namespace Zorvan
