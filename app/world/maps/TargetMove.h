#pragma once

#include <functional>

#include "engine/core/Task.h"

namespace Zorvan {

class NavigationTarget;

namespace TargetMove {
// Takes the player to a target without walking. `leave` closes the screen that asked for it, where
// no change of scene does that.
void Go(const NavigationTarget& target, const std::function<Task<>()>& leave);
}  // namespace TargetMove

}  // namespace Zorvan
