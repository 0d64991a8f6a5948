#pragma once

#include <memory>
#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

class Texture;

// A new photo: into the device's gallery, where the app may save, and into the album, which lets
// the oldest go. Ends with its name there. Nobody is asked for permission.
Task<std::string> KeepPhotoAsync(std::shared_ptr<const Texture> photo);

}  // namespace Zorvan
