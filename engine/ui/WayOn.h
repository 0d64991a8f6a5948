#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// On the button for which a form is there, so that the enter key can press it. None that spends or
// deletes: that takes a hand.
class WayOn : public Component {};

}  // namespace Zorvan
