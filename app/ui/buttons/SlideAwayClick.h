#pragma once

#include <functional>

#include "engine/ui/Button.h"

namespace Zorvan {

// A click on the button makes it bounce, slide off to the lower left and vanish; then the action
// runs. Whoever shows the button again finds it in its place.
void AddClickWithSlideAway(Button* button, int distance, std::function<void()> action);

}  // namespace Zorvan
