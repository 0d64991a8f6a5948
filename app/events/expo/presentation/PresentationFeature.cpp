#include "app/events/expo/presentation/PresentationFeature.h"

namespace Zorvan {

void AddPresentationFeature() {}

}  // namespace Zorvan
