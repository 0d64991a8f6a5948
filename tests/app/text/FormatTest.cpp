/*
 * Checks how values are written into patterns and which rich text tags are taken out or written.
 * Each case is a fixed text compared with the exact result, and no case depends on another.
 */
#include <gtest/gtest.h>

#include "app/core/util/StringExtensions.h"
#include "app/text/TextTags.h"
#include "app/ui/rich/XMLTransfer.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class FormatTest : public AppTest {};

TEST_F(FormatTest, WritesValuesInTheirPatterns) {
  // Negative numbers in hex are written as 32 bits, so -2 gives FFFFFFFE. A value that rounds to
  // zero loses its sign, and a text ignores a number's pattern.
  const struct {
    const char* Format;
    TextValue Value;
    const char* Text;
  } cases[] = {{"{0:D2}", 5, "05"},
               {"{0:d4}", -42, "-0042"},
               {"{0:X8}", 23672156, "0169355C"},
               {"{0:X8}", -2, "FFFFFFFE"},
               {"{0:F3}", 85.5f, "85.500"},
               {"{0:F2}", 2.675, "2.68"},
               {"{0:F0}", 99.5, "100"},
               {"{0:F2}", -0.001, "0.00"},
               {"{0:#,0}", 1234567, "1,234,567"},
               {"{0:#,0}", 0, "0"},
               {"{0:#0,0}", 7, "07"},
               {"{0:#}", 0, ""},
               {"{0:0.##}m", 1.5, "1.5m"},
               {"{0:+00.00;-00.00}", 3.14159, "+03.14"},
               {"{0:+00.00;-00.00}", -0.5, "-00.50"},
               {"{0:yyyy/MM/dd HH:mm}", DateTime(2026, 4, 1, 9, 5, 0), "2026/04/01 09:05"},
               {"{0:D2}", "text", "text"},
               {"{0,-3}|", 1, "1  |"}};
  for (const auto& each : cases) {
    EXPECT_EQ(StringExtensions::Format(each.Format, {each.Value}), each.Text) << each.Format;
  }
}

TEST_F(FormatTest, TagsWithNumbersCanBeTakenOut) {
  // Tags go when their values are numbers, even .5 or with spaces around the sign. A size in words
  // and a plain tag stay.
  EXPECT_EQ(
      XMLTransfer::EscapeCanvasGUIRichTextTag("<size = 1.5>大</size><quad x=1 y=.5/><size=big><b>"),
      "大<size=big><b>");
}

TEST_F(FormatTest, AnUnknownWeightIsTheRegularOne) {
  // No weight has the number 9, so it falls back to 400.
  EXPECT_EQ(TextHelper::GetFontWeightText(static_cast<TextHelper::FontType>(9), "a"),
            "<font-weight=400>a</font-weight>");
}

}  // namespace
}  // namespace Zorvan
