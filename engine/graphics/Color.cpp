/*
 * Turns colours into text and bytes and back. Parse goes through bytes for its digits, and ToHex
 * through To32, so text carries no more than 8 bits a channel.
 */
#include "engine/graphics/Color.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>

#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

struct NamedColor {
  std::string_view Name;
  std::uint32_t Rgb;
};

constexpr NamedColor Names[] = {
    {"black", 0x000000},  {"white", 0xFFFFFF},     {"red", 0xFF0000},    {"green", 0x00FF00},
    {"blue", 0x0000FF},   {"yellow", 0xFFEB04},    {"orange", 0xFF8000}, {"purple", 0xA020F0},
    {"grey", 0x808080},   {"gray", 0x808080},      {"cyan", 0x00FFFF},   {"magenta", 0xFF00FF},
    {"pink", 0xFF69B4},   {"lightblue", 0xADD8E6}, {"brown", 0xA52A2A},  {"navy", 0x000080},
    {"silver", 0xC0C0C0}, {"teal", 0x008080},      {"lime", 0x00FF00},   {"maroon", 0x800000},
    {"olive", 0x808000},
};

}  // namespace

std::optional<Color> Color::Parse(std::string_view text) {
  // Names are matched exactly, in lower case and without "#", before the text is tried as digits.
  for (const auto& [name, rgb] : Names) {
    if (text == name) return Rgb(rgb);
  }
  if (text.starts_with('#')) text.remove_prefix(1);
  const bool isShort = text.size() == 3 || text.size() == 4;
  if (!isShort && text.size() != 6 && text.size() != 8) return std::nullopt;
  std::array<std::uint8_t, 4> channels = {255, 255, 255, 255};
  const std::size_t digits = isShort ? 1 : 2;
  for (std::size_t i = 0; i < text.size() / digits; ++i) {
    const int high = Ascii::HexDigit(text[i * digits]);
    // With one digit a channel, this is the same digit as above, so it counts twice: "f80" gives
    // 255, 136 and 0. Alpha stays 255 where the text has none.
    const int low = Ascii::HexDigit(text[i * digits + digits - 1]);
    if (high < 0 || low < 0) return std::nullopt;
    channels[i] = std::uint8_t(high * 16 + low);
  }
  return Color32{channels[0], channels[1], channels[2], channels[3]};
}

std::string Color::ToHex() const {
  const auto c = To32();
  char text[9];
  std::snprintf(text, sizeof text, "%02X%02X%02X%02X", c.R, c.G, c.B, c.A);
  return text;
}

Color32 Color::To32() const {
  const auto channel = [](float value) {
    // A channel that is no number counts as 0.
    return std::uint8_t(value > 0 ? std::nearbyint(std::min(value, 1.f) * 255) : 0);
  };
  return {channel(R), channel(G), channel(B), channel(A)};
}

float Color::LinearToGamma(float value) {
  // Nearly black is a straight line, the rest a power curve: 0.5 becomes about 0.735. Negative
  // values give 0, while those from 1 on pass unchanged instead of being cut off.
  if (value <= 0.0031308f) return std::max(0.f, value) * 12.92f;
  return value >= 1 ? value : 1.055f * std::pow(value, 1 / 2.4f) - 0.055f;
}

}  // namespace Zorvan
