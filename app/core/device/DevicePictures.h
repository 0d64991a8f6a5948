#pragma once

#include <memory>

namespace Zorvan {

class Texture;
struct DevicePicture;

// The device's pictures begin at the top, textures at the bottom.
DevicePicture ToDevicePicture(const Texture& texture);
std::shared_ptr<Texture> ToTexture(const DevicePicture& picture);

}  // namespace Zorvan
