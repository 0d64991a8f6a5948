/*
 * Checks that text from elsewhere is shown literally inside markup, that neither huge sizes nor
 * piled-up accents cost without limit, and that phrase breaking stays fast and gives a long text
 * the breaks of its parts.
 */
#include <gtest/gtest.h>

#include <chrono>

#include "engine/text/Markup.h"
#include "engine/text/Plain.h"
#include "engine/text/TextLayout.h"
#include "engine/text/Unicode.h"

namespace Zorvan {
namespace {

TEST(OtherPeoplesTextTest, ShowsAsItWasWrittenAlsoInsideTags) {
  for (const std::string text : {"<size=999>■", "</noparse><b>a", "<<b>>", "a</color>b<"}) {
    EXPECT_EQ(TextLayout::PlainText("<color=red>" + Plain(text) + "</color>"), text);
  }
}

TEST(OtherPeoplesTextTest, NoGlyphOrClusterCostsWithoutBound) {
  std::string text = "<size=2000>a";
  // The 50,000 accents belong to the one a, so the items must stay few.
  for (int i = 0; i < 50'000; ++i) text += "\u0301";
  const Markup markup = Markup::Read(text, {}, 36, 500);
  EXPECT_LT(markup.Items.size(), 40u);
  EXPECT_LE(markup.Attributes.back().Size, 256);
}

// A library underneath takes four times as long for twice the text.
TEST(OtherPeoplesTextTest, ALongTextIsBrokenLikeAShortOneAndAsFast) {
  const std::string line = "今日は広場で友だちと歌を歌いました。";
  const auto secondsOf = [](const std::string& text) {
    double least = 1e9;
    for (int i = 0; i < 3; ++i) {
      const auto start = std::chrono::steady_clock::now();
      Unicode::PhraseBreaks(text);
      const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
      least = std::min(least, time.count());
    }
    return least;
  };
  std::string few, many;
  for (int i = 0; i < 50; ++i) few += line;
  for (int i = 0; i < 1000; ++i) many += line;
  // The long text is 20 times the short one: linear work gives a ratio near 20, quadratic work
  // 400.
  EXPECT_LT(secondsOf(many), 60 * secondsOf(few));

  std::vector<std::size_t> expected;
  const std::vector<std::size_t> ofLine = Unicode::PhraseBreaks(line);
  for (std::size_t start = 0; start < many.size(); start += line.size()) {
    // Breaks are byte offsets, and each repeated line begins a phrase; offset 0 is not reported.
    if (start > 0) expected.push_back(start);
    for (const std::size_t at : ofLine) expected.push_back(start + at);
  }
  EXPECT_EQ(Unicode::PhraseBreaks(many), expected);
}

}  // namespace
}  // namespace Zorvan
