/*
 * Checks the tags that GetVerticalText puts around letters to set them from top to bottom.
 */
#include <gtest/gtest.h>

#include "app/live/flowerstand/VericalTextUtil.h"

namespace Zorvan {

namespace {

TEST(VerticalTextTest, EachKindOfLetterIsSetInItsOwnWay) {
  // Input, and what stands between the common tags. In a line, everything from the first opening
  // bracket to the last closing one goes, even the d between two tags; where a line break parts
  // the brackets, they alone go. An invalid byte becomes U+FFFD.
  const std::pair<const char*, const char*> cases[] = {
      {"あ", "あ"},
      {"ab<c>d<e>f", "abf"},
      {"a<b\nc>d", "ab\ncd"},
      {"（あ", "<rotate=0><space=-0.2em>（<space=-0.2em><rotate=90>あ"},
      {"らーー…め", "ら<rotate=0>ーー…<rotate=90>め"},
      {"す〜い", "す<rotate=0>〜<rotate=90>い"},
      {"。", "<voffset=0.6em><space=-0.3em>。<space=-0.2em></voffset>"},
      {"ちょっと", "ち<voffset=0.2em>ょっ</voffset>と"},
      {"🎉🎉", "<space=0.2em>🎉<space=0.2em><space=0.2em>🎉<space=0.2em>"},
      {"\xff(", "\xEF\xBF\xBD<rotate=0><space=-0.2em>(<space=-0.2em><rotate=90>"}};
  for (const auto& [text, set] : cases) {
    EXPECT_EQ(VericalTextUtil::GetVerticalText(text),
              std::string("<line-height=90%><mspace=1em><rotate=90>") + set +
                  "</rotate></line-height>");
  }
}

}  // namespace

}  // namespace Zorvan
