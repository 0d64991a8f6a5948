#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

class Image;

// Pictures by their addresses into images.
namespace ImageExtensions {

// A cancelled load, or an address without picture, leaves the image as it was.
Task<> SetSpriteAsync(Image* image, std::string address, bool isNativeSize = false,
                      CancelToken token = {});
// The English variant comes first when English is chosen. Clears the image when there is neither.
Task<> SetSpriteByAddressOnCurrentLanguageAsync(Image* image, std::string address,
                                                bool isNativeSize = false);
// For an image that shows one variant already.
Task<> SetSpriteOnCurrentLanguageAsync(Image* image, bool isNativeSize = false);

}  // namespace ImageExtensions

}  // namespace Zorvan
