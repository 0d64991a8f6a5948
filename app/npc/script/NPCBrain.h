#pragma once

#include <memory>

#include "engine/core/Task.h"

namespace Zorvan {

class NPCBrainContext;

namespace NPCBrain {

// Runs an NPC's script, row by row, until it is finished or the token ends it.
Task<> BeginAsync(std::shared_ptr<NPCBrainContext> context, CancelToken token);

}  // namespace NPCBrain

}  // namespace Zorvan
