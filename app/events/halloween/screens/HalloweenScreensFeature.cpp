/*
 * Holds an empty registration function, so calling it changes nothing.
 */
#include "app/events/halloween/screens/HalloweenScreensFeature.h"

namespace Zorvan {

void AddHalloweenScreensFeature() {}

}  // namespace Zorvan
