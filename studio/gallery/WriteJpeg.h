#pragma once

#include <string>

namespace Zorvan {
class Texture;
}

namespace Zorvan::Studio {

// For pictures that would be too large as PNG. The quality runs from 1 to 100.
std::string WriteJpeg(const Texture& picture, int quality);

}  // namespace Zorvan::Studio
