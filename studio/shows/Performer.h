#pragma once

#include <string>
#include <vector>

#include "engine/model/ModelData.h"
#include "studio/news/Extra.h"

namespace Zorvan::Studio {

// Somebody dressed for the stage, as one model: a performer costs no more than a visitor, and a
// timeline can pose them. The prop, if there is one, is in the right hand.
ModelData Costumed(const Work& work, const Outfit& outfit, const std::string& prop = {});
// The works that this comes after.
std::vector<std::string> WardrobeOf(const Outfit& outfit);

}  // namespace Zorvan::Studio
