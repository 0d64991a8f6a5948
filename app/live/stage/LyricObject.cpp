/*
 * Turns a lyric into positions in a reference text and back again, counting whole UTF-8 characters
 * rather than bytes.
 */
#include "app/live/stage/LyricObject.h"

#include <algorithm>

namespace Zorvan {

namespace {

// The views point into the text, which must outlive them.
std::vector<std::string_view> CharactersOf(std::string_view text) {
  std::vector<std::string_view> characters;
  // Bytes of the form 10xxxxxx continue a character, so "aé" gives views of one and two bytes.
  for (std::size_t first = 0, end = 1; first < text.size(); first = end++) {
    while (end < text.size() && (text[end] & 0xc0) == 0x80) ++end;
    characters.push_back(text.substr(first, end - first));
  }
  return characters;
}

}  // namespace

Fields<LyricObject> LyricObject::FieldList() {
  return Fields<LyricObject>()
      .Field("lyricText", &LyricObject::LyricText)
      .Field("referenceText", &LyricObject::ReferenceText);
}

void LyricObject::CalcLyricIndex() {
  const std::vector<std::string_view> table = CharactersOf(ReferenceText);
  PointerList.clear();
  for (const std::string_view character : CharactersOf(LyricText)) {
    // The first match counts: with the table "ABCA", the lyric "CAX" becomes 2, 0.
    const auto found = std::ranges::find(table, character);
    if (found != table.end())
      PointerList.push_back(static_cast<std::int32_t>(found - table.begin()));
  }
}

void LyricObject::CheckPointerText() {
  const std::vector<std::string_view> table = CharactersOf(ReferenceText);
  CheckText.clear();
  for (const std::int32_t pointer : PointerList) {
    if (pointer >= 0 && pointer < std::ssize(table)) CheckText += table[pointer];
  }
}

}  // namespace Zorvan
