#include "app/events/halloween/level/HalloweenLevelFeature.h"

namespace Zorvan {

void AddHalloweenLevelFeature() {}

}  // namespace Zorvan
