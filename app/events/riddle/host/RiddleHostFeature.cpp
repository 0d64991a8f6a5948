#include "app/events/riddle/host/RiddleHostFeature.h"

namespace Zorvan {

void AddRiddleHostFeature() {}

}  // namespace Zorvan
