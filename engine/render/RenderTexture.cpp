/*
 * Collects the frames that cameras submit and has them drawn only when the picture is wanted, as
 * ReadBack does through Gpu::Read. Submit and Clear change the list and raise the version, which
 * tells a holder of the picture that it is out of date.
 */
#include "engine/render/RenderTexture.h"

#include <stdexcept>

#include "engine/graphics/Texture.h"
#include "engine/render/frame/Frame.h"
#include "engine/render/gl/Gpu.h"

namespace Zorvan {

bool RenderTexture::IsSize(float width, float height) {
  constexpr float LongestSide = 8192;
  return width >= 1 && height >= 1 && width <= LongestSide && height <= LongestSide;
}

std::shared_ptr<RenderTexture> RenderTexture::Create(int width, int height) {
  if (!IsSize(width, height)) throw std::invalid_argument("no render texture has this size");
  return std::shared_ptr<RenderTexture>(new RenderTexture(width, height));
}

std::shared_ptr<Texture> RenderTexture::ReadBack() {
  if (_frames.empty()) return std::make_shared<Texture>(_width, _height);
  std::vector<Color32> pixels(static_cast<std::size_t>(_width) * _height);
  Gpu::Read(shared_from_this(), pixels);
  for (Color32& pixel : pixels) {
    // The colours come multiplied by opacity and are divided by it here: 64 at opacity 128 becomes
    // (64 * 255 + 64) / 128 = 128. Opacity 0 would divide by zero.
    if (pixel.A == 255 || pixel.A == 0) continue;
    for (std::uint8_t* channel : {&pixel.R, &pixel.G, &pixel.B}) {
      *channel = static_cast<std::uint8_t>(std::min((*channel * 255 + pixel.A / 2) / pixel.A, 255));
    }
  }
  const auto texture = std::make_shared<Texture>(0, 0);
  texture->Swap(_width, _height, pixels);
  return texture;
}

void RenderTexture::Clear() {
  _frames.clear();
  ++_version;
}

void RenderTexture::Submit(std::shared_ptr<const Frame> frame) {
  // An overlay only replaces the earlier frame of its own source.
  std::erase_if(_frames, [&frame](const std::shared_ptr<const Frame>& earlier) {
    return !frame->IsOverlay || earlier->Source == frame->Source;
  });
  _frames.push_back(std::move(frame));
  ++_version;
}

}  // namespace Zorvan
