#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace Zorvan {

class Texture;
struct Frame;

// What cameras draw into; it keeps its last picture while they are off. A camera only notes its
// draws: they are carried out when somebody looks, through a material, a RenderImage or ReadBack.
//   camera->Target = RenderTexture::Create(600, 800);
//   screen->OwnMaterial()->SetRenderTexture("_MainTex", camera->Target);
//   std::string png = camera->Target->ReadBack()->EncodePng();
class RenderTexture : public std::enable_shared_from_this<RenderTexture> {
 public:
  // Throws std::invalid_argument for a side below 1 or above 8192.
  static std::shared_ptr<RenderTexture> Create(int width, int height);
  static bool IsSize(float width, float height);

  int Width() const { return _width; }
  int Height() const { return _height; }

  // A new texture with the picture; transparent before any camera has drawn.
  std::shared_ptr<Texture> ReadBack();

  // Back to transparent.
  void Clear();

  // For cameras. A frame that clears takes the place of those before it.
  void Submit(std::shared_ptr<const Frame> frame);
  const std::vector<std::shared_ptr<const Frame>>& Frames() const { return _frames; }
  // Counts the frames that were submitted.
  std::uint64_t Version() const { return _version; }

 private:
  RenderTexture(int width, int height) : _width(width), _height(height) {}

  int _width;
  int _height;
  std::vector<std::shared_ptr<const Frame>> _frames;
  std::uint64_t _version = 0;
};

}  // namespace Zorvan
