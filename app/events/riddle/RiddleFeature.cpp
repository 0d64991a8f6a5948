/*
 * Defines AddRiddleFeature, whose body is empty, so calling it changes nothing.
 */
#include "app/events/riddle/RiddleFeature.h"

namespace Zorvan {

void AddRiddleFeature() {}

}  // namespace Zorvan
