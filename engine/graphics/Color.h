#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

/// One pixel of a texture: 8 bits a channel, alpha not multiplied in.
struct Color32 {
  std::uint8_t R = 0;
  std::uint8_t G = 0;
  std::uint8_t B = 0;
  std::uint8_t A = 255;

  bool operator==(const Color32&) const = default;
};

/// Channels from 0 to 1, in the gamma (sRGB) space of the screen.
struct Color {
  float R = 1;
  float G = 1;
  float B = 1;
  float A = 1;

  constexpr Color() = default;
  constexpr Color(float r, float g, float b, float a = 1) : R(r), G(g), B(b), A(a) {}
  constexpr Color(Color32 c) : R(c.R / 255.f), G(c.G / 255.f), B(c.B / 255.f), A(c.A / 255.f) {}

  static constexpr Color White() { return {1, 1, 1}; }
  static constexpr Color Black() { return {0, 0, 0}; }
  static constexpr Color Clear() { return {0, 0, 0, 0}; }
  /// 0xRRGGBB, for colours written in code.
  static constexpr Color Rgb(std::uint32_t rgb, float alpha = 1) {
    return {(rgb >> 16 & 255) / 255.f, (rgb >> 8 & 255) / 255.f, (rgb & 255) / 255.f, alpha};
  }
  /// "#rgb", "#rgba", "#rrggbb", "#rrggbbaa" (also without "#") or a name such as "red".
  static std::optional<Color> Parse(std::string_view text);

  /// Eight upper-case digits RRGGBBAA, without "#".
  std::string ToHex() const;
  /// Each channel clamped and rounded half to even.
  Color32 To32() const;

  constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }
  constexpr Color operator*(const Color& o) const { return {R * o.R, G * o.G, B * o.B, A * o.A}; }
  bool operator==(const Color&) const = default;

  static constexpr Color Lerp(const Color& from, const Color& to, float t) {
    return {from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t,
            from.B + (to.B - from.B) * t, from.A + (to.A - from.A) * t};
  }
  /// The sRGB transfer curve for one channel.
  static float LinearToGamma(float value);
};

}  // namespace Zorvan
