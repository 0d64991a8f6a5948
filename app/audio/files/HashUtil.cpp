/*
 * Folds text into 32 bits, one UTF-16 unit at a time rather than byte by byte, so two texts can
 * share a name.
 */
#include "app/audio/files/HashUtil.h"

#include "app/core/util/TextValue.h"
#include "engine/text/Utf8.h"

namespace Zorvan::HashUtil {

std::string SimpleFNV1aHash(std::string_view id) {
  std::uint32_t hash = 0x811C9DC5;
  const auto add = [&](std::uint32_t unit) { hash = (hash ^ unit) * 0x01000193; };
  for (std::size_t at = 0; at < id.size();) {
    const char32_t c = Utf8::Next(id, at);
    // Beyond 0xFFFF a character counts as two surrogates: 0x1F600 adds 0xD83D, then 0xDE00.
    if (c >= 0x10000) add(0xD800 + ((c - 0x10000) >> 10));
    add(c >= 0x10000 ? 0xDC00 + (c & 0x3FF) : c);
  }
  return TextValue(hash).ToString("X");
}

}  // namespace Zorvan::HashUtil
