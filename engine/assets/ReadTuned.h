#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// How values are written in templates, scenes and data assets. False when the text is no such
// value. Another type joins in with an overload beside itself; AssetLoader.h has the one for
// assets.
namespace Zorvan {

struct Color;
struct Quaternion;
struct Vector2;
struct Vector3;
struct Vector4;

bool ReadTuned(std::string_view text, float& value);
bool ReadTuned(std::string_view text, double& value);
bool ReadTuned(std::string_view text, int& value);
bool ReadTuned(std::string_view text, std::int64_t& value);
bool ReadTuned(std::string_view text, bool& value);
bool ReadTuned(std::string_view text, std::string& value);
// "1,2,3", or one number for all.
bool ReadTuned(std::string_view text, Vector2& value);
bool ReadTuned(std::string_view text, Vector3& value);
bool ReadTuned(std::string_view text, Vector4& value);
// Three angles in degrees, or x,y,z,w.
bool ReadTuned(std::string_view text, Quaternion& value);
// "#rrggbb", "#rrggbbaa", a name, or three or four numbers, which may exceed 1.
bool ReadTuned(std::string_view text, Color& value);

// By its number, and by its member's name where the enumeration lists its members (NUMBER_ENUM).
template <class E>
requires std::is_enum_v<E>
bool ReadTuned(std::string_view text, E& value) {
  int number = 0;
  if constexpr (requires { InfoOf(value); }) {
    if (!InfoOf(value).Read(text, number)) return false;
  } else {
    if (!ReadTuned(text, number)) return false;
  }
  value = static_cast<E>(number);
  return true;
}

template <class T>
bool ReadTuned(std::string_view text, std::optional<T>& value) {
  return ReadTuned(text, value.emplace());
}

// None for an empty text.
std::vector<std::string_view> SplitTuned(std::string_view text, char separator);

// "a;b;c"
template <class T>
bool ReadTuned(std::string_view text, std::vector<T>& values) {
  values.clear();
  for (const std::string_view item : SplitTuned(text, ';')) {
    T value{};
    if (!ReadTuned(item, value)) return false;
    values.push_back(std::move(value));
  }
  return true;
}

}  // namespace Zorvan
