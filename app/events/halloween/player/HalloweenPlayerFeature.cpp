#include "app/events/halloween/player/HalloweenPlayerFeature.h"

namespace Zorvan {

void AddHalloweenPlayerFeature() {}

}  // namespace Zorvan
