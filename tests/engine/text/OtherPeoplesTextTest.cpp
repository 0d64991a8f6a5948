#include <gtest/gtest.h>

#include "engine/text/Markup.h"
#include "engine/text/Plain.h"
#include "engine/text/TextLayout.h"

namespace Zorvan {
namespace {

TEST(OtherPeoplesTextTest, ShowsAsItWasWrittenAlsoInsideTags) {
  for (const std::string text : {"<size=999>■", "</noparse><b>a", "<<b>>", "a</color>b<"}) {
    EXPECT_EQ(TextLayout::PlainText("<color=red>" + Plain(text) + "</color>"), text);
  }
}

TEST(OtherPeoplesTextTest, NoGlyphOrClusterCostsWithoutBound) {
  std::string text = "<size=2000>a";
  for (int i = 0; i < 50'000; ++i) text += "\u0301";
  const Markup markup = Markup::Read(text, {}, 36, 500);
  EXPECT_LT(markup.Items.size(), 40u);
  EXPECT_LE(markup.Attributes.back().Size, 256);
}

}  // namespace
}  // namespace Zorvan
