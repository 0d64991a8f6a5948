#pragma once

#include <cstdint>

#include "engine/graphics/Color.h"

namespace Zorvan::Studio {

// A colour, written 0xRRGGBB, and how much it shines by itself: a sign up to 0.9, a bulb 1.
struct Paint {
  constexpr Paint(std::uint32_t rgb = 0xffffff, float glow = 0)
      : Tint(Color::Rgb(rgb)), Glow(glow) {}
  constexpr Paint(Color tint, float glow = 0) : Tint(tint), Glow(glow) {}

  constexpr Paint Glowing(float glow) const { return {Tint, glow}; }
  constexpr Paint Faded(float alpha) const { return {Tint.WithAlpha(alpha), Glow}; }
  constexpr Paint Mixed(Paint other, float share) const {
    return {Color::Lerp(Tint, other.Tint, share), Glow + (other.Glow - Glow) * share};
  }
  constexpr Paint Lighter(float share) const {
    return Mixed({Color(1, 1, 1, Tint.A), Glow}, share);
  }
  // Towards violet: grey shades look dead.
  constexpr Paint Darker(float share) const {
    return Mixed({Tint * Tint * Color(.3f, .26f, .42f), Glow}, share).Faded(Tint.A);
  }

  Color Tint;
  float Glow;
};

}  // namespace Zorvan::Studio
