/*
 * Decides whether a text can be displayed, character by character. CanBeShown first collects the
 * emoji that occur in the text, then passes them as the allowed pictures to the general check.
 */
#include "app/text/FontStringVerifier.h"

#include <string>

#include "engine/text/FontFace.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

// Makes a picture of the sign before it, and has none of its own.
constexpr char32_t EmojiSelector = 0xFE0F;

bool IsEmoji(char32_t c) {
  const FontFace& face = Font::Default()->FaceFor(c, true, FontWeight::Regular, false);
  // The selector is accepted by itself, because no colored face need contain it.
  return c == EmojiSelector || (face.IsColored() && face.Has(c));
}

}  // namespace

bool FontStringVerifier::CheckIfCharactersExistInFontOrSprites(std::u32string_view pictures,
                                                               const Font& font,
                                                               std::string_view text) {
  for (std::size_t i = 0; i < text.size();) {
    const char32_t c = Utf8::Next(text, i);
    // Pictures are tested first; otherwise an emoji such as U+1F600 would fail the limit below. An
    // empty text passes.
    if (pictures.find(c) != std::u32string_view::npos) continue;
    if (c > 0xFFFF || !font.HasCharacter(c)) return false;
  }
  return true;
}

bool FontStringVerifier::CanBeShown(std::string_view text) {
  std::u32string emoji;
  for (std::size_t i = 0; i < text.size();) {
    const char32_t c = Utf8::Next(text, i);
    if (IsEmoji(c)) emoji += c;
  }
  return CheckIfCharactersExistInFontOrSprites(emoji, *Font::Default(), text);
}

}  // namespace Zorvan
