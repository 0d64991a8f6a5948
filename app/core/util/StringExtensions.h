#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/core/util/TextValue.h"

namespace Zorvan {

namespace StringExtensions {

// "{0}" and "{1}" stand for the arguments, "{0:D2}" for one in a pattern (see TextValue), "{0,5}"
// for one in a column; "{{" and "}}" for the braces themselves. Throws std::invalid_argument when
// an argument is missing.
std::string Format(std::string_view format, std::initializer_list<TextValue> arguments);
// At CR LF, CR and LF; empty lines stay.
std::vector<std::string> SplitLine(std::string_view text);
// Empty pieces stay; an empty text is one.
std::vector<std::string> Split(std::string_view text, char separator);
std::string ReplaceAll(std::string text, std::string_view part, std::string_view replacement);
// Every match; "$1" in the replacement is the first group.
std::string ReplaceRegex(std::string_view text, const std::string& pattern,
                         const std::string& replacement, bool ignoresCase = false);
// A whole text that is a number, with or without a sign and white space around it; none otherwise.
// For std::int32_t, std::int64_t and float.
template <class T>
std::optional<T> ParseNumber(std::string_view text);
// The default where the text is no number.
std::int32_t ToInt32(std::string_view text, std::int32_t defaultValue);
std::int64_t ToInt64(std::string_view text, std::int64_t defaultValue);
float ToSingle(std::string_view text, float defaultValue);
// "1.2.3" becomes 1002003, for comparing. Throws std::invalid_argument when it is no version.
std::int32_t GetVersionCode(std::string_view version);
// Latin characters count 1, all others 2.
int ShiftJisCount(std::string_view text);
// For searching: without regard to case, kana type and width. An empty part is in no text.
bool IsContains(std::string_view text, std::string_view part);

}  // namespace StringExtensions

// Small sets of small numbers.
namespace BitMask {

inline constexpr std::int32_t EVERYTHING = -1;
inline constexpr std::int32_t NOTHING = 0;

// Numbers below 0 are left out; others count by their remainder.
template <class TValues>
constexpr std::int64_t GetLongMask(const TValues& values) {
  std::uint64_t mask = 0;
  for (const auto value : values) {
    const auto number = static_cast<std::int32_t>(value);
    if (number >= 0) mask |= std::uint64_t{1} << (number & 63);
  }
  return static_cast<std::int64_t>(mask);
}
template <class TValues>
constexpr std::int32_t GetMask(const TValues& values) {
  const std::int64_t mask = GetLongMask(values);
  return static_cast<std::int32_t>(mask | mask >> 32);
}
template <class T>
constexpr std::int32_t GetMask(std::initializer_list<T> values) {
  return GetMask<std::initializer_list<T>>(values);
}
template <class T>
constexpr std::int64_t GetLongMask(std::initializer_list<T> values) {
  return GetLongMask<std::initializer_list<T>>(values);
}
template <class T>
constexpr bool Contain(std::int32_t mask, T value) {
  return static_cast<std::uint32_t>(mask) >> (static_cast<std::int32_t>(value) & 31) & 1;
}
template <class T>
constexpr bool Contain(std::int64_t mask, T value) {
  return static_cast<std::uint64_t>(mask) >> (static_cast<std::int32_t>(value) & 63) & 1;
}

}  // namespace BitMask

}  // namespace Zorvan
