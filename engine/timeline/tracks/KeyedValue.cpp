/*
 * Reads a clip's text as colours, a number or a curve; whatever fails to parse stays as text
 * alone.
 */
#include "engine/timeline/tracks/KeyedValue.h"

#include "engine/assets/ReadTuned.h"

namespace Zorvan {

KeyedValue KeyedValue::Parse(std::string_view text) {
  KeyedValue value{.Text = std::string(text)};
  float number = 0;
  if (text.starts_with('#')) {
    if (!ReadTuned(text, value.Colors)) value.Colors = {};
  } else if (ReadTuned(text, number)) {
    // One key at 0 makes "0.5" a curve too, so users evaluate both alike.
    value.Numbers.Keys = {{0, number}};
  } else if (text.find(';') != text.npos && !ReadTuned(text, value.Numbers)) {
    value.Numbers = {};
  }
  return value;
}

}  // namespace Zorvan
