#pragma once

#include "app/avatar/data/AvatarEquipData.h"
#include "engine/core/Object.h"
#include "engine/core/Task.h"

namespace Zorvan {

class MotionController;

// Bends the arms for what is worn in the hands.
Task<> HoldThingsAsync(Ref<MotionController> motions, AvatarEquipData worn, CancelToken token);

}  // namespace Zorvan
