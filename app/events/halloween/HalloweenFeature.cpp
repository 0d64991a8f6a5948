/*
 * Holds the feature's entry point; calling it has no effect.
 */
#include "app/events/halloween/HalloweenFeature.h"

namespace Zorvan {

void AddHalloweenFeature() {}

}  // namespace Zorvan
