/*
 * Writes a value as text by a pattern that may name a format by letter, as in "F2", or draw it
 * with "0" and "#". Numbers are turned into decimal text first and from then on handled as digit
 * strings, so rounding never goes back to binary. Letter formats become drawn patterns, a section
 * is picked by sign, and that section lays out the digits. Hexadecimal, dates and plain texts
 * leave this path early.
 */
#include "app/core/util/TextValue.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/Localized.h"
#include "engine/record/Number.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

// Patterns come with the master data; no number needs more digits.
constexpr int MostDigits = 99;

// A number in decimal digits, which round as people expect: 2.675 to 2.68.
struct Digits {
  bool IsNegative = false;
  std::string Whole, Fraction;

  // Expects plain decimal notation without an exponent. Without a point, Fraction is empty.
  explicit Digits(std::string_view text) : IsNegative(text.starts_with('-')) {
    text.remove_prefix(IsNegative);
    const std::size_t point = std::min(text.find('.'), text.size());
    Whole = text.substr(0, point);
    Fraction = text.substr(std::min(point + 1, text.size()));
  }

  // Looks only at the first dropped digit, then carries leftwards through Fraction into Whole.
  // 9.995 to two places: "99" turns to "00", the 9 to 0, and the carry left over puts a 1 in
  // front, giving 10.00. A shorter fraction is filled up with zeros.
  void Round(std::size_t places) {
    bool carry = Fraction.size() > places && Fraction[places] >= '5';
    Fraction.resize(places, '0');
    for (std::string* digits : {&Fraction, &Whole}) {
      for (auto digit = digits->rbegin(); carry && digit != digits->rend(); ++digit) {
        carry = *digit == '9';
        *digit = carry ? '0' : static_cast<char>(*digit + 1);
      }
    }
    if (carry) Whole.insert(0, 1, '1');
    // What rounds to zero loses its sign, so -0.4 without places is "0" and not "-0".
    IsNegative &= !IsZero();
  }
  bool IsZero() const { return (Whole + Fraction).find_first_not_of('0') == std::string::npos; }
};

// Leading zeros go first, so zero with a count of 0 becomes an empty text. That is how "#" shows
// nothing for it.
std::string Padded(std::string digits, std::size_t count) {
  digits.erase(0, digits.find_first_not_of('0'));
  return std::string(count - std::min(count, digits.size()), '0') + digits;
}

// Works from the right, so the places still to come don't shift: 1234567 becomes 1234,567 and then
// 1,234,567.
std::string Grouped(std::string digits) {
  for (std::size_t at = digits.size(); at > 3;) digits.insert(at -= 3, ",");
  return digits;
}

// "0" is a digit, "#" one that may be missing; what stands around them stays.
std::string BySection(Digits number, std::string_view section, bool writesSign) {
  const std::size_t first = section.find_first_of("0#.");
  if (first == section.npos) return std::string(section);
  const std::size_t end = std::min(section.find_first_not_of("0#,.", first), section.size());
  // The pattern is split at its point just like a number, so its two halves can be laid beside
  // those of the number.
  const Digits places(section.substr(first, end - first));
  const std::size_t firstZero = std::min(places.Whole.find('0'), places.Whole.size());
  // From the first "0" on, each place must be filled, also a "#" after it. Commas only ask for
  // grouping and don't count.
  const auto wholeDigits = std::count_if(places.Whole.begin() + firstZero, places.Whole.end(),
                                         [](char place) { return place != ','; });

  number.Round(places.Fraction.size());
  std::string text = Padded(number.Whole, wholeDigits);
  if (places.Whole.find(',') != std::string::npos) text = Grouped(text);
  // Keeps places up to the last "0" of the pattern, and beyond it only up to the last digit that
  // isn't zero. With "0.0#", 1.5 stays 1.5 and 2 becomes 2.0. When rfind finds nothing, adding 1
  // wraps to 0.
  number.Fraction.resize(
      std::max(places.Fraction.rfind('0') + 1, number.Fraction.find_last_not_of('0') + 1));
  if (!number.Fraction.empty()) text += "." + number.Fraction;
  return (number.IsNegative && writesSign ? "-" : "") + std::string(section.substr(0, first)) +
         text + std::string(section.substr(end));
}

// Up to three sections: for numbers above, below and at zero.
std::string ByPattern(const Digits& number, std::string_view pattern) {
  // A section of its own for negative numbers brings its own sign, such as brackets, so the minus
  // is left out there. The first section writes it.
  const std::vector<std::string> sections = StringExtensions::Split(pattern, ';');
  if (number.IsZero() && sections.size() > 2) return BySection(number, sections[2], false);
  if (number.IsNegative && sections.size() > 1) return BySection(number, sections[1], false);
  return BySection(number, sections[0], true);
}

// The count of "D2" or "F3", or the usual one of a letter alone; none for other patterns.
std::optional<int> CountOf(std::string_view pattern, std::string_view letter, int usual) {
  if (Ascii::Lower(pattern.substr(0, 1)) != letter) return std::nullopt;
  if (pattern.size() == 1) return usual;
  const auto count = StringExtensions::ParseNumber<std::int32_t>(pattern.substr(1));
  return count ? std::optional(std::clamp(*count, 0, MostDigits)) : std::nullopt;
}

std::string OfNumber(const Digits& number, std::string_view pattern) {
  if (const auto count = CountOf(pattern, "d", 1)) {
    // At least one "0", so that "D0" still writes a digit for zero.
    return ByPattern(number, std::string(std::max(*count, 1), '0'));
  }
  if (const auto count = CountOf(pattern, "f", 2)) {
    return ByPattern(number, "0." + std::string(*count, '0'));
  }
  if (const auto count = CountOf(pattern, "n", 2)) {
    return ByPattern(number, "#,0." + std::string(*count, '0'));
  }
  return ByPattern(number, pattern);
}

// The byte count limits a negative value to the width of its type: -1 in four bytes gives eight
// digits "f". 255 in four bytes with "X4" is first 000000FF, then FF, then 00FF.
std::string Hexadecimal(std::int64_t value, std::size_t bytes, int count, bool isUpper) {
  std::string digits;
  for (std::size_t i = bytes * 2; i-- > 0;) {
    digits += (isUpper ? "0123456789ABCDEF" : "0123456789abcdef")[value >> i * 4 & 15];
  }
  return Padded(digits, std::max(count, 1));
}

}  // namespace

// By way of its text, so that 0.1f stays 0.1.
TextValue::TextValue(float number) : _value(static_cast<double>(number)) {
  const std::string text = ShortestText(number);
  std::from_chars(text.data(), text.data() + text.size(), std::get<double>(_value));
}

std::string TextValue::ToString(std::string_view pattern) const {
  if (const auto* whole = std::get_if<Whole>(&_value)) {
    if (const auto count = CountOf(pattern, "x", 1)) {
      return Hexadecimal(whole->Value, whole->Bytes, *count, pattern[0] == 'X');
    }
    const std::string digits = std::to_string(whole->Value);
    return pattern.empty() ? digits : OfNumber(Digits(digits), pattern);
  }
  if (const auto* number = std::get_if<double>(&_value)) {
    // Infinity and NaN have no digits to lay out, so they pass by the pattern.
    if (pattern.empty() || !std::isfinite(*number)) return ShortestText(*number);
    // In fixed notation the largest double has 309 digits and the smallest about 324 places, so
    // either fits.
    char text[400];
    const auto written = std::to_chars(text, std::end(text), *number, std::chars_format::fixed);
    return OfNumber(Digits({text, written.ptr}), pattern);
  }
  if (const auto* time = std::get_if<DateTime>(&_value)) {
    return time->Format(pattern.empty() ? "yyyy/MM/dd HH:mm:ss" : pattern, IsJapaneseChosen());
  }
  return std::get<std::string>(_value);
}

}  // namespace Zorvan
