#pragma once

#include "engine/core/Task.h"

namespace Zorvan {

// For news of what was paid: until the user has arrived and no dialog is open.
Task<> WaitUntilFreeAsync();

}  // namespace Zorvan
