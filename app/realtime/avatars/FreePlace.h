#pragma once

#include "app/core/util/TransformPoint.h"

namespace Zorvan {

// Where somebody can arrive at a place without standing inside those who are there already: the
// place itself, or the nearest free one around it that can be reached.
namespace FreePlace {

TransformPoint Near(const TransformPoint& place);

}  // namespace FreePlace

}  // namespace Zorvan
