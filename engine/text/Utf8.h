#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

/// Texts are UTF-8. What is counted or cut in other units goes through these helpers. Bytes that
/// are no UTF-8 read as U+FFFD, one each.
namespace Zorvan::Utf8 {

constexpr char32_t Replacement = 0xFFFD;

/// Reads the character at `position` and moves behind it; `position` must lie within the text.
char32_t Next(std::string_view text, std::size_t& position);
void Append(std::string& text, char32_t character);
std::string FromCodePoint(char32_t character);

// UTF-16 units: the lengths and positions that records, limits and tap areas count in. A position
// inside a surrogate pair counts as the pair's beginning.
std::size_t Utf16Length(std::string_view text);
std::size_t Utf16Position(std::string_view text, std::size_t byte);
/// The end of the text when `utf16` lies beyond it.
std::size_t BytePosition(std::string_view text, std::size_t utf16);
std::string_view Utf16Substring(std::string_view text, std::size_t start,
                                std::size_t length = std::string_view::npos);
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

// Text elements: a character with the combining marks that follow it. Joined emoji and flags count
// as several, because that is how the length limits of the service count.
std::size_t ElementCount(std::string_view text);
std::string_view FirstElements(std::string_view text, std::size_t count);
std::vector<std::string_view> Elements(std::string_view text);

/// Without white space (any of Unicode's) at both ends.
std::string_view Trim(std::string_view text);
bool IsBlank(std::string_view text);

/// For searching: two texts that differ only in case, kana type or half and full width fold to the
/// same; voicing marks stay. Fold once, then compare plainly.
std::string Fold(std::string_view text);
bool ContainsFolded(std::string_view text, std::string_view part);

/// Japanese dictionary order: below, equal to or above 0.
int Compare(std::string_view left, std::string_view right);

}  // namespace Zorvan::Utf8
