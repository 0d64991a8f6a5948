/*
 * Builds rich-text tags around texts and finds hashtags in UTF-8 text. Both hashtag functions run
 * on one splitter, which hands out the tags and the text between them in reading order through two
 * callbacks. Nothing is kept between calls.
 */
#include "app/text/TextTags.h"

#include <functional>

#include "engine/text/Utf8.h"

namespace Zorvan {

// ToHex must give its digits without a "#", since the overload called here writes one itself.
std::string StringUtil::GetStringWithColor(std::string_view text, const Color& color) {
  return GetStringWithColor(text, std::string_view(color.ToHex()));
}

std::string StringUtil::GetStringWithColor(std::string_view text, std::string_view colorCode) {
  std::string result = "<color=#";
  result.append(colorCode).append(">").append(text).append("</color>");
  return result;
}

// Steps by UTF-8 character, not by byte, so a full-width digit stays whole: "12" becomes
// "<sprite=1><sprite=2>". A comma or point gets a tag of its own too.
std::string StringUtil::GetNumberSpriteTags(std::string_view number) {
  std::string tags;
  for (std::size_t i = 0; i < number.size();) {
    const std::size_t start = i;
    Utf8::Next(number, i);
    tags.append("<sprite=").append(number.substr(start, i - start)).append(">");
  }
  return tags;
}

std::string TextHelper::GetFontWeightText(FontType type, std::string_view text) {
  const char* weight = type == FontType::Bold ? "700" : type == FontType::Medium ? "500" : "400";
  std::string result = "<font-weight=";
  result.append(weight).append(">").append(text);
  return result.append("</font-weight>");
}

namespace {

bool IsDigit(char32_t c) { return (c >= '0' && c <= '9') || (c >= U'０' && c <= U'９'); }

// Letters, digits and what Japanese is written in.
bool IsHashTagCharacter(char32_t c) {
  constexpr struct {
    char32_t First, Last;
  } ranges[] = {{'a', 'z'},         {'A', 'Z'},         {U'ａ', U'ｚ'},     {U'Ａ', U'Ｚ'},
                {0x3040, 0x309F},   {0x30A0, 0x30FF},   {0x4E00, 0x9FFF},   {0xF900, 0xFAFF},
                {0x3400, 0x4DBF},   {U'〃', U'〃'},     {U'〆', U'〆'},     {U'～', U'～'},
                {U'〜', U'〜'}};
  for (const auto& range : ranges) {
    if (c >= range.First && c <= range.Last) return true;
  }
  return IsDigit(c);
}

// The end of the hashtag that begins here, or the place itself when there is none.
std::size_t EndOfHashTag(std::string_view text, std::size_t start) {
  // Comparing one byte is enough, as no byte inside a longer UTF-8 character equals "#". The place
  // must lie within the text.
  if (text[start] != '#') return start;
  std::size_t end = start + 1;
  // Stays true for a lone "#" as well, so that is no hashtag either. "#2024" is refused, "#2024年"
  // accepted.
  bool isNumber = true;
  while (end < text.size()) {
    std::size_t next = end;
    const char32_t c = Utf8::Next(text, next);
    if (!IsHashTagCharacter(c)) break;
    isNumber &= IsDigit(c);
    end = next;
  }
  return isNumber ? start : end;
}

// The pieces together give back the whole text; some may be empty. "Hi #a#b" yields "Hi ", "#a",
// "", "#b" and "".
void Split(std::string_view text, const std::function<void(std::string_view tag)>& onTag,
           const std::function<void(std::string_view other)>& onOther) {
  std::size_t other = 0;
  for (std::size_t i = 0; i < text.size();) {
    const std::size_t end = EndOfHashTag(text, i);
    if (end == i) {
      ++i;
      continue;
    }
    onOther(text.substr(other, i - other));
    onTag(text.substr(i, end - i));
    other = i = end;
  }
  onOther(text.substr(other));
}

}  // namespace

std::string HashTagUtil::ConvertHashTagToHyperLink(std::string_view text) {
  std::string result;
  Split(
      text,
      [&](std::string_view tag) {
        result.append("<color=#784296><b><link=\"").append(tag).append("\">");
        result.append(tag).append("</link></b></color>");
      },
      [&](std::string_view other) { result += other; });
  return result;
}

// A hashtag that occurs twice is listed twice; without hashtags the result is empty.
std::string HashTagUtil::ExtractHashTags(std::string_view text) {
  std::string tags;
  Split(
      text,
      [&](std::string_view tag) {
        if (!tags.empty()) tags += ',';
        tags += tag;
      },
      [](std::string_view) {});
  return tags;
}

}  // namespace Zorvan
