/*
 * Reads, makes and writes a Uuid, with its bytes in the order of their digits in the text.
 */
#include "engine/record/Uuid.h"

#include <algorithm>

#include "engine/store/Random.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

std::optional<Uuid> Uuid::Parse(std::string_view text) {
  Uuid result;
  std::size_t digits = 0;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // Dashes may stand only at these places but are not required, so 32 bare digits parse too.
    if (text[i] == '-') {
      if (i != 8 && i != 13 && i != 18 && i != 23) return std::nullopt;
      continue;
    }
    const int digit = Ascii::HexDigit(text[i]);
    // A 33rd digit would be written behind the last byte.
    if (digit < 0 || digits == 32) return std::nullopt;
    result.Bytes[digits / 2] = static_cast<std::uint8_t>(result.Bytes[digits / 2] << 4 | digit);
    ++digits;
  }
  if (digits != 32) return std::nullopt;
  return result;
}

Uuid Uuid::Random() {
  Uuid result;
  std::ranges::copy(RandomBytes(result.Bytes.size()), result.Bytes.begin());
  // Marks the random bytes as a version 4 Uuid: 0xAB becomes 0x4B here, and 0xFF becomes 0xBF
  // below.
  result.Bytes[6] = (result.Bytes[6] & 0x0F) | 0x40;
  result.Bytes[8] = (result.Bytes[8] & 0x3F) | 0x80;
  return result;
}

std::string Uuid::ToString() const {
  constexpr char digits[] = "0123456789abcdef";
  std::string text;
  for (std::size_t i = 0; i < Bytes.size(); ++i) {
    if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
    text += digits[Bytes[i] >> 4];
    text += digits[Bytes[i] & 15];
  }
  return text;
}

}  // namespace Zorvan
