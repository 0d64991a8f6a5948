#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

// An exact decimal number of up to 28 digits, for ids and amounts that a double would distort.
class Decimal {
 public:
  constexpr Decimal() = default;
  constexpr Decimal(std::int64_t value) : _digits(value) {}
  constexpr Decimal(int value) : _digits(value) {}

  static std::optional<Decimal> Parse(std::string_view text);

  // Truncates toward zero; a number beyond the range stops at its end.
  std::int64_t ToInt64() const;
  std::int32_t ToInt32() const;
  std::string ToString() const;
  std::size_t Hash() const;

  friend bool operator==(const Decimal& a, const Decimal& b) { return Compare(a, b) == 0; }
  friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) {
    return Compare(a, b) <=> 0;
  }

 private:
  static int Compare(Decimal a, Decimal b);

  __int128 _digits = 0;
  std::uint8_t _scale = 0;
};

}  // namespace Zorvan
