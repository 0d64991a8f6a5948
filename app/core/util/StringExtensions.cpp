#include "app/core/util/StringExtensions.h"

#include <charconv>
#include <stdexcept>

#include "engine/text/Utf8.h"

namespace Zorvan::StringExtensions {

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
  text = Utf8::Trim(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  const char* end = text.data() + text.size();
  T value{};
  const auto [read, error] = std::from_chars(text.data(), end, value);
  if (error != std::errc() || read != end) return std::nullopt;
  return value;
}
template std::optional<std::int32_t> ParseNumber(std::string_view text);
template std::optional<std::int64_t> ParseNumber(std::string_view text);
template std::optional<float> ParseNumber(std::string_view text);

// What stands between the braces: "index,width:pattern".
static std::string FormatItem(std::string_view item, std::initializer_list<TextValue> arguments) {
  constexpr int WidestColumn = 1000;
  const std::size_t colon = std::min(item.find(':'), item.size());
  const std::size_t comma = std::min(item.find(','), colon);
  const auto index = ParseNumber<std::int32_t>(item.substr(0, comma));
  if (!index || *index < 0 || static_cast<std::size_t>(*index) >= arguments.size()) {
    throw std::invalid_argument("a format that asks for what it does not get");
  }
  std::string text =
      arguments.begin()[*index].ToString(item.substr(std::min(colon + 1, item.size())));
  if (comma == colon) return text;
  const int width = std::clamp(ToInt32(item.substr(comma + 1, colon - comma - 1), 0), -WidestColumn,
                               WidestColumn);
  const std::string gap(std::max(0, std::abs(width) - static_cast<int>(text.size())), ' ');
  return width < 0 ? text + gap : gap + text;
}

std::string Format(std::string_view format, std::initializer_list<TextValue> arguments) {
  std::string result;
  for (std::size_t i = 0; i < format.size(); ++i) {
    const char c = format[i];
    const bool isDoubled = i + 1 < format.size() && format[i + 1] == c;
    if ((c == '{' || c == '}') && isDoubled) {
      result += c;
      ++i;
    } else if (c != '{') {
      result += c;
    } else {
      const std::size_t end = std::min(format.find('}', i), format.size());
      result += FormatItem(format.substr(i + 1, end - i - 1), arguments);
      i = end;
    }
  }
  return result;
}

std::vector<std::string> SplitLine(std::string_view text) {
  std::vector<std::string> lines;
  for (std::size_t end; (end = text.find_first_of("\r\n")) != text.npos;) {
    lines.emplace_back(text.substr(0, end));
    text.remove_prefix(end + (text.substr(end, 2) == "\r\n" ? 2 : 1));
  }
  lines.emplace_back(text);
  return lines;
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> pieces;
  for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) {
    pieces.emplace_back(text.substr(0, end));
  }
  pieces.emplace_back(text);
  return pieces;
}

std::string ReplaceAll(std::string text, std::string_view part, std::string_view replacement) {
  for (std::size_t at = text.find(part); at != std::string::npos;
       at = text.find(part, at + replacement.size())) {
    text.replace(at, part.size(), replacement);
  }
  return text;
}

std::int32_t ToInt32(std::string_view text, std::int32_t defaultValue) {
  return ParseNumber<std::int32_t>(text).value_or(defaultValue);
}
std::int64_t ToInt64(std::string_view text, std::int64_t defaultValue) {
  return ParseNumber<std::int64_t>(text).value_or(defaultValue);
}
float ToSingle(std::string_view text, float defaultValue) {
  return ParseNumber<float>(text).value_or(defaultValue);
}

std::int32_t GetVersionCode(std::string_view version) {
  std::vector<std::string> parts = Split(version, '.');
  if (parts.size() < 3) parts.resize(3, "0");
  std::uint32_t code = 0;
  for (const std::string& part : parts) {
    const auto number = ParseNumber<std::int32_t>(part);
    if (!number) throw std::invalid_argument("not a version: " + std::string(version));
    code = code * 1000 + static_cast<std::uint32_t>(*number);
  }
  return static_cast<std::int32_t>(code);
}

int ShiftJisCount(std::string_view text) {
  int count = 0;
  for (const char16_t unit : Utf8::ToUtf16(text)) {
    const bool isNarrow = unit <= 0x24F || (unit >= 0x287 && unit <= 0x29D);
    count += isNarrow ? 1 : 2;
  }
  return count;
}

bool IsContains(std::string_view text, std::string_view part) {
  return !Utf8::IsBlank(text) && !Utf8::IsBlank(part) && Utf8::ContainsFolded(text, part);
}

}  // namespace Zorvan::StringExtensions
