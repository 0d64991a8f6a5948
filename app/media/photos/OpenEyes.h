#pragma once

#include "engine/core/Task.h"

namespace Zorvan {

// Shut eyes spoil a photo: this ends once nobody in the picture blinks, or after the length of a
// blink. Whoever keeps their eyes shut, such as asleep, is taken so.
Task<> WaitForOpenEyesAsync(CancelToken token);

}  // namespace Zorvan
