#include "app/events/expo/pavilion/PavilionFeature.h"

namespace Zorvan {

void AddPavilionFeature() {}

}  // namespace Zorvan
