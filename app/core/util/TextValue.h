#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>

#include "engine/time/DateTime.h"

namespace Zorvan {

// What stands in the place of "{0}" or "{1:D2}" in a text: a text, a number or a time.
class TextValue {
 public:
  TextValue(std::string_view text) : _value(std::string(text)) {}
  TextValue(std::string text) : _value(std::move(text)) {}
  TextValue(const char* text) : _value(std::string(text)) {}
  template <class T>
    requires requires(const T& text) { std::string(text.Str()); }
  TextValue(const T& text) : _value(std::string(text.Str())) {}
  TextValue(std::integral auto number)
      : _value(Whole{static_cast<std::int64_t>(number), sizeof(number)}) {}
  TextValue(float number);
  TextValue(double number) : _value(number) {}
  TextValue(DateTime time) : _value(time) {}

  // Numbers know "D2", "X8", "F3", "N0" and patterns of their own, such as "#,0", "00" and
  // "+00.00;-00.00"; times know the patterns of DateTime. A text stays as it is.
  std::string ToString(std::string_view pattern = {}) const;

 private:
  struct Whole {
    std::int64_t Value;
    std::size_t Bytes;
  };

  std::variant<std::string, Whole, double, DateTime> _value;
};

}  // namespace Zorvan
