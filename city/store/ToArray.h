#pragma once

#include <string>

namespace Zorvan {

// Numbers for json_each, with which a statement takes any count of them.
std::string ToArray(const auto& numbers) {
  std::string array = "[";
  for (const auto number : numbers) array += (array.size() > 1 ? "," : "") + std::to_string(number);
  return array + "]";
}

}  // namespace Zorvan
