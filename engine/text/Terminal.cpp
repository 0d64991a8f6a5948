#include "engine/text/Terminal.h"

#include <cstdio>

#include "engine/text/Unicode.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

// An answer of many megabytes may say why it can't be read by quoting itself.
constexpr std::size_t LongestText = 4000;

}  // namespace

std::string Terminal::Harmless(std::string_view text, std::string_view lineBreak, int width) {
  std::string harmless;
  int used = 0;
  for (std::size_t at = 0; at < text.size();) {
    const char32_t c = Utf8::Next(text, at);
    if (c == '\n' || used >= width) {
      harmless += lineBreak;
      used = 0;
    }
    if (Unicode::IsDisturbing(c)) continue;
    Utf8::Append(harmless, c);
    used += Unicode::IsWide(c) ? 2 : 1;
  }
  return harmless;
}

void Terminal::Tell(std::string_view text) {
  std::fprintf(stderr, "%s\n", Harmless(text.substr(0, LongestText)).c_str());
}

}  // namespace Zorvan
