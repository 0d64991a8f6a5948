#pragma once

#include <string_view>

#include "engine/text/Font.h"

namespace Zorvan::FontStringVerifier {

// Whether every character can be shown by the font itself or is among the pictures. Characters
// beyond U+FFFF count only as pictures.
bool CheckIfCharactersExistInFontOrSprites(std::u32string_view pictures, const Font& font,
                                           std::string_view text);
// The same for the app's own font, with all the emoji that it draws as pictures.
bool CanBeShown(std::string_view text);

}  // namespace Zorvan::FontStringVerifier
