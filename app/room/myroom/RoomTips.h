#pragma once

#include "app/core/Constants.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Shows the tips of a tutorial to who does not know them yet, and ends when they are closed.
Task<> ShowTipsOnceAsync(Constants::TutorialType type, CancelToken token);

}  // namespace Zorvan
