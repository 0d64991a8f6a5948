#include "app/events/aquarium/AquariumFeature.h"

namespace Zorvan {

void AddAquariumFeature() {}

}  // namespace Zorvan
