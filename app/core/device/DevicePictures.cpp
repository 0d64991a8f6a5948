/*
 * Copies pixels between device pictures and textures as four bytes each, R, G, B, A, and flips the
 * rows both ways, so a round trip restores the order.
 */
#include "app/core/device/DevicePictures.h"

#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

DevicePicture ToDevicePicture(const Texture& texture) {
  DevicePicture picture{texture.Width(), texture.Height(), {}};
  picture.Pixels.reserve(texture.Pixels().size() * 4);
  for (int y = texture.Height() - 1; y >= 0; --y) {
    for (const Color32& c : texture.Pixels().subspan(y * texture.Width(), texture.Width())) {
      picture.Pixels.insert(picture.Pixels.end(), {c.R, c.G, c.B, c.A});
    }
  }
  return picture;
}

std::shared_ptr<Texture> ToTexture(const DevicePicture& picture) {
  auto texture = std::make_shared<Texture>(picture.Width, picture.Height);
  std::vector<Color32> row(picture.Width);
  for (int y = 0; y < picture.Height; ++y) {
    // Widened before multiplying, so that the offset in a large picture does not overflow int.
    const std::uint8_t* from = picture.Pixels.data() + std::size_t(4) * y * picture.Width;
    for (Color32& pixel : row) {
      pixel = {from[0], from[1], from[2], from[3]};
      from += 4;
    }
    // With a height of 3, row 0 goes to 2 and row 2 to 0.
    texture->SetPixels(0, picture.Height - 1 - y, picture.Width, 1, row);
  }
  return texture;
}

}  // namespace Zorvan
