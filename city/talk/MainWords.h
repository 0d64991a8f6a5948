#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// As much of it as anybody asks at once.
std::string_view BeginningOf(std::string_view question);

bool IsJapanese(std::string_view text);

// Texts without what doesn't matter when they are compared: capitals, full width, katakana or
// hiragana, punctuation. Words of other scripts than the Japanese ones keep a blank between them.
std::string Plainly(std::string_view text);

// The words of a question that say what it is about, written plainly: not "what", "is" or "please",
// and no particles.
std::vector<std::string> MainWords(std::string_view question);

// All pairs of characters of a text, with a blank between them, for an index that finds Japanese
// too, which has no blanks between its words.
std::string CharacterPairs(std::string_view text);

}  // namespace Zorvan
