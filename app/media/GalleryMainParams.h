#pragma once

#include "app/world/areas/AreaArrivalParams.h"

namespace Zorvan {

// LATER(media): GalleryScene is entered with these
struct GalleryMainParams : AreaArrivalParams {
  using AreaArrivalParams::AreaArrivalParams;
};

}  // namespace Zorvan
