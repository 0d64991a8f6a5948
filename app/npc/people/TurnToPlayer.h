#pragma once

#include "engine/core/Cancel.h"
#include "engine/core/Object.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Component;
class NPCHeadFukidashi;

// Whoever is spoken to turns to the player. The balloon over their head, if any, stays readable.
Task<> TurnToPlayerAsync(Component& who, Ref<NPCHeadFukidashi> balloon, CancelToken token);

}  // namespace Zorvan
