#include "app/events/halloween/game/HalloweenGameFeature.h"

namespace Zorvan {

void AddHalloweenGameFeature() {}

}  // namespace Zorvan
