/*
 * Checks the conversions between UTF-8 and UTF-16 positions, the counting of text elements, and
 * the folding, sorting and trimming of Japanese text. Positions and lengths here are in UTF-16
 * units, so one emoji counts as two, while the strings stay UTF-8.
 */
#include <gtest/gtest.h>

#include "engine/text/Utf8.h"

namespace Zorvan {
namespace {

TEST(Utf8Test, CountsAndCutsUtf16Units) {
  const std::string text = "aé日😀b";
  EXPECT_EQ(Utf8::Utf16Length(text), 6u);
  EXPECT_EQ(Utf8::Utf16Substring(text, 2, 3), "日😀");
  EXPECT_EQ(Utf8::Utf16Substring(text, 2, 2), "日") << "half a pair is no character";
  EXPECT_EQ(Utf8::Utf16Substring(text, 5), "b");
  EXPECT_EQ(Utf8::Utf16Substring(text, 9), "");
  // Position 4 is left out: it lies between the halves of the emoji, where no byte position exists
  // that leads back to it.
  for (const std::size_t position : {0, 1, 2, 3, 5, 6}) {
    EXPECT_EQ(Utf8::Utf16Position(text, Utf8::BytePosition(text, position)), position);
  }
  EXPECT_EQ(Utf8::FromUtf16(Utf8::ToUtf16(text)), text);
}

TEST(Utf8Test, ReadsDamagedBytesAsReplacementCharacters) {
  // A lone continuation, an overlong slash, an encoded surrogate, a cut character.
  for (const std::string text : {"\x80", "\xC0\xAF", "\xED\xA0\x80", "\xE6\x97"}) {
    std::size_t at = 0;
    EXPECT_EQ(Utf8::Next(text, at), Utf8::Replacement);
    // Reading moves on by a single byte after damage, so the two bytes of the cut character give
    // two replacements.
    EXPECT_EQ(at, 1u);
    EXPECT_EQ(Utf8::Utf16Length(text), text.size());
  }
}

TEST(Utf8Test, CountsTextElementsAsTheLengthLimitsDo) {
  // Combining marks join the character before them, unless there is none or it is a line break. A
  // joiner, a skin tone or the second half of a flag counts by itself, so the family of three
  // people and two joiners makes 5.
  const struct {
    std::string_view Text;
    std::size_t Count;
    std::string_view FirstThree;
  } cases[] = {
      {"", 0, ""},
      {"abcd", 4, "abc"},
      {"e\u0301e\u0301xy", 4, "e\u0301e\u0301x"},
      {"\u0301\u0301a", 3, "\u0301\u0301a"},
      {"👨\u200D👩\u200D👧", 5, "👨\u200D👩"},
      {"🇯🇵", 2, "🇯🇵"},
      {"👍🏽", 2, "👍🏽"},
      {"1\uFE0F\u20E3", 1, "1\uFE0F\u20E3"},
      {"❤\uFE0F❤\uFE0F❤\uFE0F❤\uFE0F", 4, "❤\uFE0F❤\uFE0F❤\uFE0F"},
      {"\n\u0301a", 3, "\n\u0301a"},
  };
  for (const auto& [text, count, firstThree] : cases) {
    EXPECT_EQ(Utf8::ElementCount(text), count) << text;
    EXPECT_EQ(Utf8::Elements(text).size(), count) << text;
    EXPECT_EQ(Utf8::FirstElements(text, 3), firstThree) << text;
  }
}

TEST(Utf8Test, FoldsWhatAJapaneseSearchIgnores) {
  for (const auto& [left, right] :
       std::initializer_list<std::pair<const char*, const char*>>{{"ABC", "ａｂｃ"},
                                                                  {"さくら", "サクラ"},
                                                                  {"ｻｸﾗ", "さくら"},
                                                                  {"ｶﾞｷﾞﾊﾟｳﾞ", "ガギパヴ"},
                                                                  {"か\u3099", "が"},
                                                                  {"É", "é"},
                                                                  {"　", " "},
                                                                  {"ｰ", "ー"}}) {
    EXPECT_EQ(Utf8::Fold(left), Utf8::Fold(right)) << left;
  }
  // Folding must keep these apart; full compatibility normalization (NFKC) would turn ① into 1 and
  // ㍑ into リットル.
  for (const auto& [left, right] : std::initializer_list<std::pair<const char*, const char*>>{
           {"か", "が"}, {"は", "ぱ"}, {"つ", "っ"}, {"①", "1"}, {"㍑", "リットル"}}) {
    EXPECT_NE(Utf8::Fold(left), Utf8::Fold(right)) << left;
  }
  EXPECT_TRUE(Utf8::ContainsFolded("夜空のﾒﾛﾃﾞｨｰ", "メロディ"));
}

TEST(Utf8Test, SortsInDictionaryOrderAndTrims) {
  EXPECT_LT(Utf8::Compare("あさ", "いえ"), 0);
  EXPECT_LT(Utf8::Compare("アサ", "いえ"), 0) << "kana types mix";
  EXPECT_GT(Utf8::Compare("b", "A"), 0);
  EXPECT_EQ(Utf8::Compare("夜", "夜"), 0);
  EXPECT_EQ(Utf8::Trim("\u3000 a b\n\t"), "a b");
  EXPECT_TRUE(Utf8::IsBlank("\u3000\n"));
  EXPECT_FALSE(Utf8::IsBlank(" . "));
}

}  // namespace
}  // namespace Zorvan
