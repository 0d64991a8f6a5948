#include "app/media/screens/ScreensFeature.h"

namespace Zorvan {

void AddScreensFeature(MainSystem&) {}

}  // namespace Zorvan
