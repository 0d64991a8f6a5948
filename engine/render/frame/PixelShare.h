#pragma once

#include <algorithm>
#include <cmath>

#include "engine/core/PlaceStock.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

// Of all pictures that the things of a place have painted, such as texts and boards.
inline const PlaceStock PaintedPixels{40'000'000};

// The pixels of one of them. Where there are too many already, it is painted smaller.
class PixelShare {
 public:
  // The size that it is to have, in place of the one before.
  Vector2 Fit(Vector2 size) {
    const auto wanted = static_cast<std::size_t>(size.X * size.Y);
    const std::size_t room = _share.Take(wanted);
    if (room == wanted) return size;
    const float scale = std::sqrt(static_cast<float>(room) / static_cast<float>(wanted));
    return {std::max(size.X * scale, 1.f), std::max(size.Y * scale, 1.f)};
  }

 private:
  Share _share{*PaintedPixels};
};

}  // namespace Zorvan
