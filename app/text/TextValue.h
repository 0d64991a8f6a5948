#pragma once

#include <concepts>
#include <string>
#include <string_view>

namespace Zorvan {

// What stands in the place of "{0}" or "{1}" in a text: a text or a whole number.
struct TextValue {
  std::string Text;

  TextValue(std::string_view text) : Text(text) {}
  TextValue(const std::string& text) : Text(text) {}
  TextValue(const char* text) : Text(text) {}
  TextValue(std::integral auto number) : Text(std::to_string(number)) {}
};

}  // namespace Zorvan
