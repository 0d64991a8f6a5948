#include "app/text/FontStringVerifier.h"

#include "engine/text/Utf8.h"

namespace Zorvan {

bool FontStringVerifier::CheckIfCharactersExistInFontOrSprites(std::u32string_view pictures,
                                                               const Font& font,
                                                               std::string_view text) {
  for (std::size_t i = 0; i < text.size();) {
    const char32_t c = Utf8::Next(text, i);
    if (pictures.find(c) != std::u32string_view::npos) continue;
    if (c > 0xFFFF || !font.HasCharacter(c)) return false;
  }
  return true;
}

}  // namespace Zorvan
