#include "app/events/expo/tutorial/ExpoTutorialFeature.h"

namespace Zorvan {

void AddExpoTutorialFeature() {}

}  // namespace Zorvan
