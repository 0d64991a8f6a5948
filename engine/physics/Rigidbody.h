#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Makes one body of the colliders on and below its object: they do not enter each other, and the
// listeners on this object hear of all of them. It is kinematic: only code moves it.
class Rigidbody : public Component {};

}  // namespace Zorvan
