#pragma once

#include <string>
#include <vector>

#include "engine/model/ModelData.h"
#include "studio/news/Extra.h"

namespace Zorvan::Studio {

// Somebody dressed for the stage, as one model: a performer costs no more than a visitor, and a
// timeline can pose them.
ModelData Costumed(const Work& work, const Outfit& outfit);
// The works that this comes after.
std::vector<std::string> WardrobeOf(const Outfit& outfit);

}  // namespace Zorvan::Studio
