/*
 * Copies pixels into new textures, whole or just the middle, and reads render targets back.
 * LinearToGamma instead changes the texture it is given.
 */
#include "app/core/unused/TextureExtensions.h"

#include <algorithm>
#include <array>

#include "engine/graphics/Texture.h"
#include "engine/render/RenderTexture.h"

namespace Zorvan {

std::shared_ptr<Texture> TextureExtensions::GetCenterClippedTexture(const Texture& texture,
                                                                    int width, int height) {
  // A smaller texture is not enlarged, and the offsets below can't become negative.
  width = std::min(width, texture.Width());
  height = std::min(height, texture.Height());
  auto middle = std::make_shared<Texture>(width, height);
  // Integer division puts an odd leftover pixel on the far side: 50 of 101 columns start at 25,
  // leaving 26 behind them.
  middle->SetPixels(0, 0, width, height,
                    texture.GetPixels((texture.Width() - width) / 2,
                                      (texture.Height() - height) / 2, width, height));
  return middle;
}

void TextureExtensions::LinearToGamma(Texture& texture) {
  // A channel has only 256 values, so the curve is computed once for each and then just looked up.
  std::array<std::uint8_t, 256> gamma;
  for (int i = 0; i < 256; ++i) {
    // Red merely carries the value through the conversion to a byte.
    gamma[i] = Color(Color::LinearToGamma(i / 255.f), 0, 0).To32().R;
  }
  texture.ChangePixels([&](Color32 pixel) {
    return Color32{gamma[pixel.R], gamma[pixel.G], gamma[pixel.B], pixel.A};
  });
}

std::shared_ptr<Texture> TextureExtensions::ToTexture2D(const Texture& texture) {
  auto copy = std::make_shared<Texture>(texture.Width(), texture.Height());
  copy->SetPixels(0, 0, texture.Width(), texture.Height(), texture.Pixels());
  return copy;
}

std::shared_ptr<Texture> TextureExtensions::ToTexture2D(RenderTexture& target) { return target.ReadBack(); }

}  // namespace Zorvan
