#include "app/events/halloween/zombie/HalloweenZombieFeature.h"

namespace Zorvan {

void AddHalloweenZombieFeature() {}

}  // namespace Zorvan
