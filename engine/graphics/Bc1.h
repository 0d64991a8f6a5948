#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Zorvan {

class Texture;

/// A picture's colours at half a byte a pixel: BC1, which is also called DXT1. It keeps them in
/// blocks of 4 × 4 pixels, from the lowest row of blocks on, so both sides are multiples of 4.
namespace Bc1 {

/// Throws std::invalid_argument for any other size. Alpha is lost.
std::string Compress(const Texture& texture);
/// None when the data is not that of a picture of this size.
std::shared_ptr<Texture> Expand(std::string_view data, int width, int height);

}  // namespace Bc1

}  // namespace Zorvan
