#include "app/core/util/StringExtensions.h"

#include <gtest/gtest.h>

namespace Zorvan {
namespace {

using namespace StringExtensions;

TEST(StringExtensionsTest, FillsTheArgumentsIn) {
  const struct {
    const char* Format;
    const char* Expected;
  } cases[] = {{"{1}の{0}", "bのa"}, {"{{{0}}}", "{a}"},   {"{0:F2}MB {1,5}", "aMB     b"},
               {"100%}", "100%}"},  {"{2}", "throws"},    {"{-1}", "throws"},
               {"{x}", "throws"},   {"open {0", "open a"}};
  for (const auto& [format, expected] : cases) {
    if (std::string_view(expected) == "throws") {
      EXPECT_THROW(Format(format, {"a", "b"}), std::invalid_argument) << format;
    } else {
      EXPECT_EQ(Format(format, {"a", "b"}), expected);
    }
  }
}

TEST(StringExtensionsTest, SplitsAtEveryKindOfLineBreak) {
  using Lines = std::vector<std::string>;
  EXPECT_EQ(SplitLine("a\r\nb\rc\nd"), (Lines{"a", "b", "c", "d"}));
  EXPECT_EQ(SplitLine("a\n\nb\r"), (Lines{"a", "", "b", ""}));
  EXPECT_EQ(SplitLine(""), Lines{""});
}

TEST(StringExtensionsTest, ReadsNumbersOnlyFromWholeNumbers) {
  const struct {
    const char* Text;
    int Expected;
  } cases[] = {{"42", 42}, {"　42 ", 42}, {"+7", 7},    {"-7", -7},         {"12x", 5},
               {"", 5},    {"1 2", 5},    {"+-7", 5},   {"99999999999", 5}, {"0x10", 5}};
  for (const auto& [text, expected] : cases) EXPECT_EQ(ToInt32(text, 5), expected) << text;
  EXPECT_EQ(ToInt64("99999999999", 5), 99999999999);
  EXPECT_EQ(ToSingle("-0.5", 5), -0.5f);
}

TEST(StringExtensionsTest, MakesVersionsComparable) {
  const struct {
    const char* Version;
    int Code;
  } cases[] = {{"1.2.3", 1002003}, {"01.02.00", 1002000},    {"1.2", 1002000}, {"2", 2000000},
               {"10.0.1", 10000001}, {"1.2.3.4", 1002003004}};
  for (const auto& [version, code] : cases) EXPECT_EQ(GetVersionCode(version), code) << version;
  for (const char* text : {"", "1..2", "1.2b", "1."}) {
    EXPECT_THROW(GetVersionCode(text), std::invalid_argument) << text;
  }
}

TEST(StringExtensionsTest, SearchesAsPeopleType) {
  const struct {
    const char* Text;
    const char* Part;
    bool IsIn;
  } cases[] = {{"サクラの歌", "さくら", true}, {"Ｌｏｖｅ song", "LOVE", true},
               {"ｻｸﾗ", "サクラ", true},        {"ガール", "かーる", false},
               {"サクラ", " ", false},         {"", "a", false}};
  for (const auto& [text, part, isIn] : cases) EXPECT_EQ(IsContains(text, part), isIn) << text;
}

TEST(StringExtensionsTest, CountsWidths) {
  EXPECT_EQ(ShiftJisCount("abc"), 3);
  EXPECT_EQ(ShiftJisCount("カナ字"), 6);
  EXPECT_EQ(ShiftJisCount("\u024F\u0250\u0286\u0287\u029D\u029E"), 1 + 2 + 2 + 1 + 1 + 2);
  EXPECT_EQ(ShiftJisCount("😀"), 4) << "two units";
}

TEST(BitMaskTest, PacksSmallNumbers) {
  EXPECT_EQ(BitMask::GetMask({0, 3, -1}), 9);
  EXPECT_EQ(BitMask::GetMask({40}), 1 << 8);
  EXPECT_EQ(BitMask::GetMask(std::vector<std::int64_t>{31}), INT32_MIN);
  EXPECT_EQ(BitMask::GetLongMask({40, 63}), std::int64_t(1ull << 40 | 1ull << 63));
  EXPECT_TRUE(BitMask::Contain(9, 3));
  EXPECT_TRUE(BitMask::Contain(9, 35));
  EXPECT_FALSE(BitMask::Contain(9, 1));
  EXPECT_TRUE(BitMask::Contain(BitMask::EVERYTHING, -1));
  EXPECT_TRUE(BitMask::Contain(std::int64_t{1} << 40, 40));
}

}  // namespace
}  // namespace Zorvan
