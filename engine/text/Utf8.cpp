/*
 * Decodes and encodes UTF-8, converts offsets and texts to and from UTF-16, and cuts, trims and
 * folds texts. The walks through UTF-8 all rest on Next, which moves forward by at least one byte
 * even on malformed input, so loops that run while the position is inside the text come to an end.
 * Append is its counterpart and writes valid sequences only. Offsets are bytes unless a name says
 * UTF-16, and functions that return views copy nothing, so the text must outlive them.
 */
#include "engine/text/Utf8.h"

#include <algorithm>

#include "engine/text/Unicode.h"

namespace Zorvan::Utf8 {

// Reads one character and moves `position` behind it. Malformed input gives Replacement and
// consumes only the first byte, so that a valid character right after it is not lost: a text
// ending in the stray bytes E3 81 yields two replacements. Callers check for the end themselves.
char32_t Next(std::string_view text, std::size_t& position) {
  const auto byte = [&](std::size_t at) {
    return at < text.size() ? static_cast<unsigned char>(text[at]) : 0u;
  };
  const char32_t first = byte(position++);
  if (first < 0x80) return first;
  const int more = first >= 0xF0 && first < 0xF5   ? 3
                   : first >= 0xE0 && first < 0xF0 ? 2
                   : first >= 0xC2 && first < 0xE0 ? 1
                                                   : 0;
  if (more == 0) return Replacement;
  // The lead byte keeps 5, 4 or 3 bits for 1, 2 or 3 further bytes. For "あ" (E3 81 82) that gives
  // 3, then 0xC1, then 0x3042.
  char32_t character = first & (0x3Fu >> more);
  for (int i = 0; i < more; ++i) {
    const char32_t next = byte(position + i);
    // Bytes past the end read as 0, so a sequence that is cut off fails here too.
    if ((next & 0xC0) != 0x80) return Replacement;
    character = character << 6 | (next & 0x3F);
  }
  const bool isTooLong = character < (more == 1 ? 0x80u : more == 2 ? 0x800u : 0x10000u);
  const bool isSurrogate = character >= 0xD800 && character < 0xE000;
  if (isTooLong || isSurrogate || character > 0x10FFFF) return Replacement;
  position += more;
  return character;
}

void Append(std::string& text, char32_t c) {
  // Surrogates and numbers beyond Unicode have no valid encoding. Lone halves from FromUtf16 end
  // up here.
  if (c > 0x10FFFF || (c >= 0xD800 && c < 0xE000)) c = Replacement;
  if (c < 0x80) {
    text += char(c);
  } else if (c < 0x800) {
    text += {char(0xC0 | c >> 6), char(0x80 | (c & 0x3F))};
  } else if (c < 0x10000) {
    text += {char(0xE0 | c >> 12), char(0x80 | (c >> 6 & 0x3F)), char(0x80 | (c & 0x3F))};
  } else {
    text += {char(0xF0 | c >> 18), char(0x80 | (c >> 12 & 0x3F)), char(0x80 | (c >> 6 & 0x3F)),
             char(0x80 | (c & 0x3F))};
  }
}

std::string FromCodePoint(char32_t character) {
  std::string text;
  Append(text, character);
  return text;
}

std::size_t Utf16Length(std::string_view text) {
  std::size_t length = 0;
  for (std::size_t at = 0; at < text.size();) length += Next(text, at) >= 0x10000 ? 2 : 1;
  return length;
}

std::size_t Utf16Position(std::string_view text, std::size_t byte) {
  std::size_t length = 0;
  for (std::size_t at = 0; at < text.size();) {
    const auto units = Next(text, at) >= 0x10000 ? 2 : 1;
    // An offset inside a character counts as its start: in "a😀b" bytes 1 to 4 all give 1, and byte
    // 5 gives 3.
    if (at > byte) break;
    length += units;
  }
  return length;
}

std::size_t BytePosition(std::string_view text, std::size_t utf16) {
  std::size_t at = 0;
  for (std::size_t units = 0; at < text.size() && units < utf16;) {
    auto next = at;
    units += Next(text, next) >= 0x10000 ? 2 : 1;
    // A position between the halves of a pair moves back to its start: in "a😀b" 2 gives byte 1,
    // and 3 gives byte 5. One past the end gives the text's size.
    if (units > utf16) break;
    at = next;
  }
  return at;
}

std::string_view Utf16Substring(std::string_view text, std::size_t start, std::size_t length) {
  const auto begin = BytePosition(text, start);
  // Adding `start` to npos would overflow. Otherwise both ends are rounded down separately, so in
  // "a😀b" start 2 with length 1 returns the whole emoji, and start 1 with length 1 nothing.
  if (length == std::string_view::npos) return text.substr(begin);
  return text.substr(begin, BytePosition(text, start + length) - begin);
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string units;
  units.reserve(text.size());
  for (std::size_t at = 0; at < text.size();) {
    const char32_t c = Next(text, at);
    if (c < 0x10000) {
      units += char16_t(c);
    } else {
      // 0xD7C0 is 0xD800 less 0x10000 >> 10, which saves a subtraction: U+1F600 becomes D83D DE00.
      units += {char16_t(0xD7C0 + (c >> 10)), char16_t(0xDC00 | (c & 0x3FF))};
    }
  }
  return units;
}

std::string FromUtf16(std::u16string_view text) {
  std::string result;
  result.reserve(text.size() * 3);
  for (std::size_t i = 0; i < text.size(); ++i) {
    char32_t c = text[i];
    const bool isPair = c >= 0xD800 && c < 0xDC00 && i + 1 < text.size() && text[i + 1] >= 0xDC00 &&
                        text[i + 1] < 0xE000;
    if (isPair) c = ((c - 0xD7C0) << 10) + (text[++i] & 0x3FF);
    Append(result, c);
  }
  return result;
}

namespace {

// An element is one character with the combining marks behind it: "e" and U+0301 end at byte 3.
// `end` follows `next` only after a mark was accepted. A joiner is no mark, so emoji linked by
// U+200D count separately, as do the two characters of "\r\n".
std::size_t ElementEnd(std::string_view text, std::size_t start) {
  auto end = start;
  if (Unicode::StandsAlone(Next(text, end))) return end;
  for (auto next = end; next < text.size(); end = next) {
    if (!Unicode::IsCombiningMark(Next(text, next))) break;
  }
  return end;
}

}  // namespace

std::size_t ElementCount(std::string_view text) {
  std::size_t count = 0;
  for (std::size_t at = 0; at < text.size(); at = ElementEnd(text, at)) ++count;
  return count;
}

std::string_view FirstElements(std::string_view text, std::size_t count) {
  std::size_t at = 0;
  for (; at < text.size() && count > 0; --count) at = ElementEnd(text, at);
  return text.substr(0, at);
}

std::vector<std::string_view> Elements(std::string_view text) {
  std::vector<std::string_view> elements;
  for (std::size_t at = 0; at < text.size();) {
    const auto end = ElementEnd(text, at);
    elements.push_back(text.substr(at, end - at));
    at = end;
  }
  return elements;
}

// Walks forward over whole characters because a space can take several bytes, as U+3000 does.
// `begin` stays at the first character that is no space and `end` behind the last; in a blank text
// they never cross, which gives an empty view.
std::string_view Trim(std::string_view text) {
  std::size_t begin = text.size(), end = 0;
  for (std::size_t at = 0; at < text.size();) {
    const auto start = at;
    if (Unicode::IsWhiteSpace(Next(text, at))) continue;
    begin = std::min(begin, start);
    end = at;
  }
  return begin < end ? text.substr(begin, end - begin) : std::string_view();
}

bool IsBlank(std::string_view text) {
  return Trim(text).empty();
}

namespace {

// U+FF61 to U+FF9F in full width.
constexpr char32_t FullWidthKana[] =
    U"。「」、・ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノ"
    U"ハヒフヘホマミムメモヤユヨラリルレロワン゛゜";

char32_t FullWidth(char32_t c) {
  if (c >= 0xFF61 && c <= 0xFF9F) return FullWidthKana[c - 0xFF61];
  // Full-width ASCII goes the other way, to its plain form: "Ａ" (U+FF21) becomes 0x41.
  if (c >= 0xFF01 && c <= 0xFF5E) return c - 0xFEE0;
  if (c == 0x3000) return U' ';
  if (c >= 0xFFE0 && c <= 0xFFE6) return U"¢£¬¯¦¥₩"[c - 0xFFE0];
  return c;
}

/// The kana with the voicing mark that follows it, or 0 when it takes none.
char32_t Voiced(char32_t kana, char32_t mark) {
  const std::u32string_view plain = U"かきくけこさしすせそたちつてとはひふへほ";
  const bool isHa = kana >= U'は' && kana <= U'ほ';
  // In Unicode "は" is followed by "ば" and "ぱ", hence 1 or 2 is added. The search in `plain` keeps
  // out kana that are already voiced.
  if (mark == 0x309C) return isHa && plain.find(kana) != plain.npos ? kana + 2 : 0;
  if (kana == U'う') return U'ゔ';
  return plain.find(kana) != plain.npos ? kana + 1 : 0;
}

}  // namespace

// Makes texts equal that differ only in case, width or kind of kana. `last` holds back one
// character, 0 meaning none, until it is clear that no voicing mark follows: for "ｶﾞ", "か" waits,
// the mark turns it into "が", and "ガ" ends up the same.
std::string Fold(std::string_view text) {
  std::string folded;
  folded.reserve(text.size());
  char32_t last = 0;
  const auto flush = [&] {
    if (last != 0) Append(folded, last);
    last = 0;
  };
  for (std::size_t at = 0; at < text.size();) {
    char32_t c = FullWidth(Next(text, at));
    if (c >= U'ァ' && c <= U'ヶ') c -= 0x60;
    if (c == 0x30FD || c == 0x30FE) c -= 0x60;
    // Half-width kana and decomposed texts carry the voicing mark as a character of its own.
    const char32_t mark = c == 0x3099 ? 0x309B : c == 0x309A ? 0x309C : c;
    if (mark == 0x309B || mark == 0x309C) {
      if (const auto voiced = Voiced(last, mark)) {
        last = voiced;
        continue;
      }
      // A mark that joins nothing stays as a character, in its spacing form.
      c = mark;
    }
    flush();
    last = c < 0x80 ? (c >= 'A' && c <= 'Z' ? c + 32 : c) : Unicode::FoldCase(c);
  }
  flush();
  return folded;
}

// An empty part is found in every text.
bool ContainsFolded(std::string_view text, std::string_view part) {
  return Fold(text).find(Fold(part)) != std::string::npos;
}

int Compare(std::string_view left, std::string_view right) {
  return Unicode::CompareJapanese(left, right);
}

}  // namespace Zorvan::Utf8
