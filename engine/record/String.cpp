/*
 * Gives a String its own copy of a text; an empty one shares a literal and allocates nothing.
 */
#include "engine/record/String.h"

#include <cstring>

namespace Zorvan {

void String::Assign(std::string_view text) {
  if (text.empty()) {
    _data = "";
    return;
  }
  char* copy = new char[text.size()];
  std::memcpy(copy, text.data(), text.size());
  _data = copy;
  _size = static_cast<std::uint32_t>(text.size());
  _owned = true;
}

}  // namespace Zorvan
