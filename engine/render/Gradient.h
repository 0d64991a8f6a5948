#pragma once

#include <string_view>
#include <vector>

#include "engine/graphics/Color.h"

namespace Zorvan {

// Colours along a way from 0 to 1. Without keys it is white.
//   Gradient fade = Gradient::Even({Color::White(), Color::White().WithAlpha(0)});
//   Color half = fade.Evaluate(0.5f);
//   colorOverLifetime=#ffffff,#ffffff00   (in a template)
struct Gradient {
  struct Key {
    float Time = 0;
    Zorvan::Color Color;

    bool operator==(const Key&) const = default;
  };

  static Gradient Even(const std::vector<Color>& colors);
  Color Evaluate(float time) const;
  bool operator==(const Gradient&) const = default;

  // By rising time.
  std::vector<Key> Keys;
};

bool ReadTuned(std::string_view text, Gradient& value);

}  // namespace Zorvan
