#pragma once

#include <string>

#include "studio/frame/Work.h"

namespace Zorvan {
class Texture;
}

namespace Zorvan::Studio {

// Writes a work for the gallery: "art/<name>" as it is seen across the hall, and "art/<name>_hd",
// which whoever comes close downloads by itself.
void Exhibit(Work& work, const std::string& name, const Texture& picture);

}  // namespace Zorvan::Studio
