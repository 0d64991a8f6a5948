#pragma once

#include <string>

namespace Zorvan::Studio {

// For a place's effects: it rises from the markers that `kit.Mark("steam", …)` has left.
std::string Steam(int markers);

}  // namespace Zorvan::Studio
