/*
 * Makes the gallery's arrival parameters a distinct type that inherits everything, constructors
 * included, from AreaArrivalParams.
 */
#pragma once

#include "app/world/areas/AreaArrivalParams.h"

namespace Zorvan {

struct GalleryMainParams : AreaArrivalParams {
  using AreaArrivalParams::AreaArrivalParams;
};

}  // namespace Zorvan
