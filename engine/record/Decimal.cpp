/*
 * Reads, prints, converts, hashes and compares decimals kept as a whole number and a scale, which
 * counts how many of its last digits stand behind the point: 1.50 is 150 with scale 2. Parse keeps
 * trailing zeros, so equal numbers may differ in scale, and Hash and Compare each have to even
 * that out.
 */
#include "engine/record/Decimal.h"

#include <functional>
#include <limits>

namespace Zorvan {

namespace {

constexpr int MaxDigits = 28;

}  // namespace

std::optional<Decimal> Decimal::Parse(std::string_view text) {
  Decimal result;
  std::size_t i = 0;
  const bool negative = !text.empty() && text[0] == '-';
  if (negative || (!text.empty() && text[0] == '+')) ++i;
  bool fraction = false, any = false;
  int digits = 0, exponent = 0;
  for (; i < text.size(); ++i) {
    const char c = text[i];
    if (c == '.' && !fraction) {
      fraction = true;
    } else if (c >= '0' && c <= '9') {
      any = true;
      // Leading zeros aren't counted as digits, but behind the point they use up scale. Past
      // either limit a whole digit makes the number too large, while one of the fraction is
      // dropped without rounding.
      if (digits == MaxDigits || result._scale == MaxDigits) {
        if (!fraction) return std::nullopt;
        continue;
      }
      result._digits = result._digits * 10 + (c - '0');
      if (result._digits != 0) ++digits;
      if (fraction) ++result._scale;
    } else if ((c == 'e' || c == 'E') && any) {
      exponent = std::atoi(std::string(text.substr(i + 1)).c_str());
      break;
    } else {
      return std::nullopt;
    }
  }
  if (!any) return std::nullopt;
  // Moves the point first and adds zeros only then: 1.5e3 goes from 15 with scale 1 to 15 with
  // scale 0, then to 1500.
  for (; exponent > 0; --exponent) {
    if (result._scale > 0) {
      --result._scale;
    } else if (++digits > MaxDigits) {
      return std::nullopt;
    } else {
      result._digits *= 10;
    }
  }
  // With the scale full, the last digits fall away instead. Zero ends the loop, however far the
  // exponent still reaches.
  for (; exponent < 0 && result._digits != 0; ++exponent) {
    if (result._scale < MaxDigits) {
      ++result._scale;
    } else {
      result._digits /= 10;
    }
  }
  if (negative) result._digits = -result._digits;
  return result;
}

std::int64_t Decimal::ToInt64() const {
  __int128 value = _digits;
  for (int i = 0; i < _scale; ++i) value /= 10;
  constexpr auto low = std::numeric_limits<std::int64_t>::min();
  constexpr auto high = std::numeric_limits<std::int64_t>::max();
  return value < low ? low : value > high ? high : static_cast<std::int64_t>(value);
}

std::int32_t Decimal::ToInt32() const {
  const std::int64_t value = ToInt64();
  constexpr auto low = std::numeric_limits<std::int32_t>::min();
  constexpr auto high = std::numeric_limits<std::int32_t>::max();
  return value < low ? low : value > high ? high : static_cast<std::int32_t>(value);
}

std::string Decimal::ToString() const {
  __int128 rest = _digits < 0 ? -_digits : _digits;
  std::string text;
  // Builds the text backwards. Running on to i == _scale gives the zero before the point: 5 with
  // scale 2 yields "50.0", turned round "0.05".
  for (int i = 0; rest != 0 || i <= _scale; ++i) {
    if (i == _scale && _scale > 0) text += '.';
    text += static_cast<char>('0' + static_cast<int>(rest % 10));
    rest /= 10;
  }
  if (_digits < 0) text += '-';
  return {text.rbegin(), text.rend()};
}

std::size_t Decimal::Hash() const {
  Decimal value = *this;
  // Numbers that compare equal must hash alike, so 1.50 is hashed as 1.5.
  while (value._scale > 0 && value._digits % 10 == 0) {
    value._digits /= 10;
    --value._scale;
  }
  return std::hash<std::int64_t>()(static_cast<std::int64_t>(value._digits)) * 31 + value._scale;
}

int Decimal::Compare(Decimal a, Decimal b) {
  const auto widen = [](Decimal& value, const Decimal& other) {
    // Below this bound one more factor of ten still fits into 128 bits.
    while (value._scale < other._scale && value._digits < __int128(1) << 122 &&
           value._digits > -(__int128(1) << 122)) {
      value._digits *= 10;
      ++value._scale;
    }
  };
  widen(a, b);
  widen(b, a);
  // Only a side whose partner stopped at the bound is cut here. The partner is then far larger
  // than any 28 digits, so the cut can't make different numbers equal.
  while (a._scale > b._scale) {
    a._digits /= 10;
    --a._scale;
  }
  while (b._scale > a._scale) {
    b._digits /= 10;
    --b._scale;
  }
  return a._digits < b._digits ? -1 : a._digits > b._digits ? 1 : 0;
}

}  // namespace Zorvan
