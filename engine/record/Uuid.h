/*
 * Holds a Uuid as 16 bytes, zero at first, that compare from the first byte on, in the same order
 * as their texts.
 */
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

struct Uuid {
  std::array<std::uint8_t, 16> Bytes{};

  static std::optional<Uuid> Parse(std::string_view text);
  static Uuid Random();

  // Lower case, in groups of 8-4-4-4-12.
  std::string ToString() const;

  friend auto operator<=>(const Uuid&, const Uuid&) = default;
};

}  // namespace Zorvan
