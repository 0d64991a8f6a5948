#pragma once

#include <memory>

namespace Zorvan {

class RenderTexture;
class Texture;

namespace TextureExtensions {

// The middle of a texture, at most this large.
std::shared_ptr<Texture> GetCenterClippedTexture(const Texture& texture, int width, int height);
// A copy of its own, with alpha.
std::shared_ptr<Texture> ToTexture2D(const Texture& texture);
std::shared_ptr<Texture> ToTexture2D(RenderTexture& target);
// For pictures whose colours were computed as light: makes them fit for the screen. Alpha stays.
void LinearToGamma(Texture& texture);

}  // namespace TextureExtensions

}  // namespace Zorvan
