#include "app/events/roulette/RouletteFeature.h"

namespace Zorvan {

void AddRouletteFeature() {}

}  // namespace Zorvan
