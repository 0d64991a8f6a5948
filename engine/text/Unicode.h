#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

/// What Unicode knows about characters and texts.
namespace Zorvan::Unicode {

/// General categories Mn, Mc and Me.
bool IsCombiningMark(char32_t character);
/// Marks, joiners, selectors and skin tones: all that belongs to the character before it.
inline bool IsJoined(char32_t c) {
  const bool isModifier = c == 0x200D || (c >= 0xFE00 && c <= 0xFE0F) ||
                          (c >= 0x1F3FB && c <= 0x1F3FF) || (c >= 0xE0020 && c <= 0xE007F);
  return isModifier || (c >= 0x300 && IsCombiningMark(c));
}
/// Characters that no combining mark joins: other marks, controls, formats and unassigned ones.
bool StandsAlone(char32_t character);
bool IsWhiteSpace(char32_t character);
/// Controls, line breaks and marks that turn the direction of the text around them.
inline bool IsDisturbing(char32_t c) {
  return c < ' ' || (c >= 0x7F && c <= 0x9F) || (c >= 0x2028 && c <= 0x202E) ||
         (c >= 0x2066 && c <= 0x2069);
}
/// Takes a full square in Japanese text.
bool IsWide(char32_t character);
/// Shown as a colour picture unless asked otherwise.
bool IsEmoji(char32_t character);
/// A number for each script whose letters join or reorder and so must be shaped by themselves;
/// 0 for all others.
int ShapingScript(char32_t character);
char32_t FoldCase(char32_t character);

/// The bytes before which a line may break, by the strict Japanese rules.
std::vector<std::size_t> LineBreaks(std::string_view text);
/// Those that also keep the words of Japanese whole.
std::vector<std::size_t> WordBreaks(std::string_view text);
/// Those that keep its phrases whole: words with the particles behind them.
std::vector<std::size_t> PhraseBreaks(std::string_view text);
int CompareJapanese(std::string_view left, std::string_view right);
/// The same for texts that look alike, whichever alphabets their letters come from.
std::string Skeleton(std::string_view text);

}  // namespace Zorvan::Unicode
