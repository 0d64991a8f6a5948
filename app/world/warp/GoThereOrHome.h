#pragma once

#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

// For whoever can't stay where they are: they go home if they would rather not download that place.
// `stay` ends with the place that they leave.
void GoThereOrHome(const WarpTarget& place, GoToOptions options, CancelToken stay);

}  // namespace Zorvan
