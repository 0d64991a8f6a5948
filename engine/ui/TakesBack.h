#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// On a button with which a second press takes back what the first did, such as one that opens and
// closes a panel: a double click presses it once. A Toggle needs no such mark.
class TakesBack : public Component {};

}  // namespace Zorvan
