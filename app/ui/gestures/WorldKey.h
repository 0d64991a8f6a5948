#pragma once

#include "engine/input/Input.h"

namespace Zorvan {

// Whether this key went down for the world: not in a text, and not under a dialog.
bool WorldKeyWentDown(Key key);

}  // namespace Zorvan
