#pragma once

#include <memory>
#include <vector>

#include "engine/graphics/Vector2.h"
#include "engine/math/Vector3.h"

namespace Zorvan {
class Texture;
}

namespace Zorvan::Studio {

// A picture as numbers to work on: red, green and blue from 0 to 1, y down.
class Sheet {
 public:
  Sheet(int width, int height, Vector3 ground = {});
  explicit Sheet(const Texture& picture);
  std::shared_ptr<Texture> ToTexture() const;

  int Width() const { return _width; }
  int Height() const { return _height; }
  Vector3& At(int x, int y) { return _dots[static_cast<std::size_t>(y) * _width + x]; }
  const Vector3& At(int x, int y) const { return _dots[static_cast<std::size_t>(y) * _width + x]; }
  // Between the dots too, by shares of the width and the height.
  Vector3 Sample(float across, float down) const;

  Sheet Scaled(int width, int height) const;
  // By the mean of a square with this reach.
  Sheet Blurred(int reach) const;
  // Each dot takes the calmest of the four corners around it: areas become flat, edges stay.
  Sheet Flattened(int reach) const;

  template <class Change>
  void ForEach(Change change) {
    for (int y = 0; y < _height; ++y) {
      for (int x = 0; x < _width; ++x) change(x, y, At(x, y));
    }
  }

 private:
  int _width, _height;
  std::vector<Vector3> _dots;
};

inline float BrightnessOf(Vector3 colour) {
  return Vector3::Dot(colour, {.3f, .59f, .11f});
}

// Smooth chance between -1 and 1.
float Noise(float x, float y, int seed = 0);
// The same with finer and finer detail.
float Clouds(float x, float y, int seed = 0, int octaves = 4);

}  // namespace Zorvan::Studio
