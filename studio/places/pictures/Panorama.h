#pragma once

#include "studio/kit/Picture.h"

namespace Zorvan::Studio {

// The city at dusk with its wheel, as a mural of two to one.
Picture Panorama();

}  // namespace Zorvan::Studio
