/*
 * Keeps a picture as rows of float colours and does the arithmetic that the painting and printing
 * styles build on. Textures store their rows from the bottom up, so both conversions turn the
 * picture over, and colours are clamped only on the way out. Scaling, blurring and flattening each
 * return a new sheet and leave their source alone; scaling down blurs first and then samples
 * between dots. The noise at the end is computed from coordinates and a seed alone, so it needs no
 * stored state and repeats exactly.
 */
#include "studio/gallery/Sheet.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/graphics/Texture.h"

namespace Zorvan::Studio {

namespace {

std::uint8_t ByteOf(float value) {
  return static_cast<std::uint8_t>(std::lround(std::clamp(value, 0.f, 1.f) * 255));
}

// A hash of the lattice point instead of a generator, so neighbouring cells agree on the corners
// they share. The arithmetic is unsigned because it is meant to wrap, which also admits negative
// coordinates.
float Chance(int x, int y, int seed) {
  std::uint32_t mixed = static_cast<std::uint32_t>(x) * 374761393u +
                        static_cast<std::uint32_t>(y) * 668265263u +
                        static_cast<std::uint32_t>(seed) * 2246822519u;
  mixed = (mixed ^ mixed >> 13) * 1274126177u;
  // The low 16 bits run from 0 to 65535, which the division and the subtraction map to -1 to 1,
  // both included.
  return static_cast<float>((mixed ^ mixed >> 16) & 0xffff) / 32767.5f - 1;
}

}  // namespace

Sheet::Sheet(int width, int height, Vector3 ground)
    : _width(width), _height(height), _dots(static_cast<std::size_t>(width) * height, ground) {}

Sheet::Sheet(const Texture& picture) : Sheet(picture.Width(), picture.Height()) {
  ForEach([&](int x, int y, Vector3& dot) {
    const Color32 pixel = picture.Pixels()[static_cast<std::size_t>(_height - 1 - y) * _width + x];
    dot = Vector3(pixel.R, pixel.G, pixel.B) / 255;
  });
}

std::shared_ptr<Texture> Sheet::ToTexture() const {
  std::vector<Color32> pixels;
  pixels.reserve(_dots.size());
  for (int y = _height - 1; y >= 0; --y) {
    for (int x = 0; x < _width; ++x) {
      const Vector3 dot = At(x, y);
      pixels.push_back({ByteOf(dot.X), ByteOf(dot.Y), ByteOf(dot.Z), 255});
    }
  }
  // The texture starts as a placeholder of one pixel; the swap gives it its real size and content.
  auto picture = std::make_shared<Texture>(1, 1);
  picture->Swap(_width, _height, pixels);
  return picture;
}

Vector3 Sheet::Sample(float across, float down) const {
  // Dots have their centres at halves: in a width of 4, across .5 becomes 1.5, an even mix of dots
  // 1 and 2. The upper limit stays just below the last dot, so that there is still a neighbour to
  // the right.
  const float x = std::clamp(across * _width - .5f, 0.f, _width - 1.001f);
  const float y = std::clamp(down * _height - .5f, 0.f, _height - 1.001f);
  const int left = static_cast<int>(x), top = static_cast<int>(y);
  const float u = x - left, v = y - top;
  const int right = std::min(left + 1, _width - 1), bottom = std::min(top + 1, _height - 1);
  return (At(left, top) * (1 - u) + At(right, top) * u) * (1 - v) +
         (At(left, bottom) * (1 - u) + At(right, bottom) * u) * v;
}

Sheet Sheet::Scaled(int width, int height) const {
  // A smaller one takes the mean of what falls into each dot.
  const int reach = std::max(_width / width, _height / height) / 2;
  // The divisions are whole: halving the size gives a reach of 1, while shrinking by less than 2
  // or enlarging gives 0 and skips the blur. The target size must be at least 1 each way.
  const Sheet smooth = reach > 0 ? Blurred(reach) : *this;
  Sheet scaled(width, height);
  scaled.ForEach([&](int x, int y, Vector3& dot) {
    dot = smooth.Sample((x + .5f) / width, (y + .5f) / height);
  });
  return scaled;
}

Sheet Sheet::Blurred(int reach) const {
  const auto along = [reach](const Sheet& from, bool isAcross) {
    Sheet to(from._width, from._height);
    const int lines = isAcross ? from._height : from._width;
    const int length = isAcross ? from._width : from._height;
    const auto at = [&](int line, int i) -> const Vector3& {
      // Beyond the edge the last dot repeats, so each sum has 2 * reach + 1 parts and the borders
      // do not darken.
      i = std::clamp(i, 0, length - 1);
      return isAcross ? from.At(i, line) : from.At(line, i);
    };
    for (int line = 0; line < lines; ++line) {
      Vector3 sum;
      for (int i = -reach; i <= reach; ++i) sum += at(line, i);
      for (int i = 0; i < length; ++i) {
        (isAcross ? to.At(i, line) : to.At(line, i)) = sum / static_cast<float>(2 * reach + 1);
        // Slides the window instead of adding it up anew, so the cost does not grow with the
        // reach. With a reach of 1, the sum of dots -1 to 1 gains dot 2 and loses dot -1.
        sum += at(line, i + reach + 1) - at(line, i - reach);
      }
    }
    return to;
  };
  // The mean along rows and then along columns equals the mean of the whole square.
  return along(along(*this, true), false);
}

Sheet Sheet::Flattened(int reach) const {
  Sheet flat(_width, _height);
  flat.ForEach([&](int x, int y, Vector3& dot) {
    float calmest = std::numeric_limits<float>::max();
    for (int corner = 0; corner < 4; ++corner) {
      // The low bit picks left or right and the high bit above or below. The dot itself belongs to
      // all four squares, so even one cut off by the border has a count of at least 1.
      const int left = corner % 2 ? x : x - reach, top = corner / 2 ? y : y - reach;
      Vector3 sum;
      float squares = 0;
      int count = 0;
      for (int j = std::max(top, 0); j <= std::min(top + reach, _height - 1); ++j) {
        for (int i = std::max(left, 0); i <= std::min(left + reach, _width - 1); ++i) {
          sum += At(i, j);
          squares += At(i, j).SqrLength();
          ++count;
        }
      }
      const Vector3 mean = sum / static_cast<float>(count);
      // The variance: the mean of the squares minus the square of the mean. A square that
      // straddles an edge scores high and loses to one that lies on a single side.
      const float unrest = squares / static_cast<float>(count) - mean.SqrLength();
      if (unrest >= calmest) continue;
      calmest = unrest;
      dot = mean;
    }
  });
  return flat;
}

float Noise(float x, float y, int seed) {
  // Rounding down, not toward zero, keeps negative coordinates continuous: -.3 lies in cell -1 at
  // .7.
  const int left = static_cast<int>(std::floor(x)), top = static_cast<int>(std::floor(y));
  const auto ease = [](float t) { return t * t * (3 - 2 * t); };
  const float u = ease(x - left), v = ease(y - top);
  const float above = std::lerp(Chance(left, top, seed), Chance(left + 1, top, seed), u);
  const float below = std::lerp(Chance(left, top + 1, seed), Chance(left + 1, top + 1, seed), u);
  return std::lerp(above, below, v);
}

float Clouds(float x, float y, int seed, int octaves) {
  float sum = 0, weight = .5f;
  for (int i = 0; i < octaves; ++i, weight /= 2) {
    sum += Noise(x, y, seed + i) * weight;
    // Doubling the coordinates halves the size of the detail, and the offsets keep the octaves'
    // lattices from meeting at the origin. The weights .5, .25 and so on add up to less than 1, so
    // the sum stays between -1 and 1.
    x = x * 2 + 17, y = y * 2 + 31;
  }
  return sum;
}

}  // namespace Zorvan::Studio
