/*
 * Turns text into typed values, with one overload for each type. Single numbers go through
 * ReadNumber; vectors, rotations and colours go through TunedNumbers, which gives up on the whole
 * list when one item fails. Where an overload here returns false, it leaves the value as it was.
 */
#include "engine/assets/ReadTuned.h"

#include <charconv>
#include <cmath>

#include "engine/assets/AmountLimit.h"
#include "engine/graphics/Color.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"

namespace Zorvan {

namespace {

// The number must fill the whole text, and from_chars skips no blanks: "1.5" is read, " 1.5" and
// "1.5f" are not. Infinity and NaN fail too.
template <class T>
bool ReadNumber(std::string_view text, T& value) {
  T read{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(read))
    return false;
  value = read;
  return true;
}

// None at all when one of them is no number.
std::vector<float> TunedNumbers(std::string_view text) {
  std::vector<float> numbers;
  for (const std::string_view item : SplitTuned(text, ',')) {
    if (!ReadNumber(item, numbers.emplace_back())) return {};
  }
  return numbers;
}

// For a count of 3, "2" gives 2,2,2, while "1,2" gives an empty list, which the callers take as
// failure.
std::vector<float> Exactly(std::size_t count, std::string_view text) {
  const std::vector<float> numbers = TunedNumbers(text);
  if (numbers.size() == 1) return std::vector<float>(count, numbers[0]);
  return numbers.size() == count ? numbers : std::vector<float>();
}

}  // namespace

std::vector<std::string_view> SplitTuned(std::string_view text, char separator) {
  std::vector<std::string_view> items;
  if (text.empty()) return items;
  // Empty items are kept: "a,,b" gives three and "a," gives two, the last one empty.
  while (true) {
    const std::size_t end = text.find(separator);
    items.push_back(text.substr(0, end));
    if (end == std::string_view::npos) return items;
    text.remove_prefix(end + 1);
  }
}

bool ReadTuned(std::string_view text, float& value) {
  return ReadNumber(text, value);
}
bool ReadTuned(std::string_view text, double& value) {
  return ReadNumber(text, value);
}
bool ReadTuned(std::string_view text, int& value) {
  // Read into a local first, so that a number AmountLimit refuses leaves value alone.
  int read = 0;
  if (!ReadNumber(text, read) || !AmountLimit::Allows(read)) return false;
  value = read;
  return true;
}
bool ReadTuned(std::string_view text, std::int64_t& value) {
  return ReadNumber(text, value);
}

bool ReadTuned(std::string_view text, bool& value) {
  if (text != "true" && text != "false") return false;
  value = text == "true";
  return true;
}

bool ReadTuned(std::string_view text, std::string& value) {
  value = text;
  return true;
}

bool ReadTuned(std::string_view text, Vector2& value) {
  const std::vector<float> n = Exactly(2, text);
  if (!n.empty()) value = {n[0], n[1]};
  return !n.empty();
}

bool ReadTuned(std::string_view text, Vector3& value) {
  const std::vector<float> n = Exactly(3, text);
  if (!n.empty()) value = {n[0], n[1], n[2]};
  return !n.empty();
}

bool ReadTuned(std::string_view text, Vector4& value) {
  const std::vector<float> n = Exactly(4, text);
  if (!n.empty()) value = {n[0], n[1], n[2], n[3]};
  return !n.empty();
}

bool ReadTuned(std::string_view text, Quaternion& value) {
  const std::vector<float> n = TunedNumbers(text);
  if (n.size() == 3) value = Quaternion::FromEuler({n[0], n[1], n[2]});
  if (n.size() == 4) value = Quaternion{n[0], n[1], n[2], n[3]}.Normalized();
  return n.size() == 3 || n.size() == 4;
}

bool ReadTuned(std::string_view text, Color& value) {
  // "#ff0000" is no number, so the list is empty and Color::Parse gets its turn. Three numbers get
  // an alpha of 1.
  const std::vector<float> n = TunedNumbers(text);
  if (n.size() == 3 || n.size() == 4) {
    value = {n[0], n[1], n[2], n.size() == 4 ? n[3] : 1};
    return true;
  }
  const std::optional<Color> parsed = Color::Parse(text);
  if (parsed) value = *parsed;
  return parsed.has_value();
}

}  // namespace Zorvan
