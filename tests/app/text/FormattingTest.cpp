/*
 * Checks the texts made from dates, numbers, hashtags and labels, and which characters can be
 * shown at all. Choose sets the language for everything that follows until the next call, so
 * within a test the expectations belong to the choice above them.
 */
#include "app/text/DateTimeExtensions.h"
#include "app/text/EnumsExtensions.h"
#include "app/text/FontStringVerifier.h"
#include "app/text/NumberExtensions.h"
#include "app/text/TextTags.h"
#include "app/text/UserLanguage.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class FormattingTest : public AppTest {
 protected:
  void Choose(SystemLanguage language) { UserLanguage().Set(language); }
};

TEST_F(FormattingTest, DatesFollowTheLanguage) {
  const DateTime april(2026, 4, 3, 9, 5, 7);
  using namespace DateTimeExtensions;
  Choose(SystemLanguage::Japanese);
  EXPECT_EQ(ToLocalizedFullDateTime(april), "2026/04/03 09:05");
  EXPECT_EQ(ToLocalizedLongDateTime(april), "2026/04/03 09:05:07");
  EXPECT_EQ(ToLocalizedDayMonthOnly(april), "04/03");
  Choose(SystemLanguage::English);
  EXPECT_EQ(ToLocalizedDateTime(april), "04/03/2026 09");
  EXPECT_EQ(ToLocalizedDateOnly(april), "04/03/2026");
  // The short form has the day first in English, although the full date above begins with the
  // month.
  EXPECT_EQ(ToLocalizedDayMonthOnly(april), "03/04");
  EXPECT_EQ(GetWeekTextEn(april) + GetWeekTextJa(april), "Fri金");
}

TEST_F(FormattingTest, RemainingTimeIsNeverRoundedUp) {
  Choose(SystemLanguage::Japanese);
  const DateTime now(2026, 4, 3, 9);
  struct {
    double Seconds;
    std::string Text;
  } cases[] = {{-1, ""},
               {0, "あと1分"},
               {59, "あと1分"},
               {119, "あと1分"},
               {59 * 60, "あと59分"},
               {2 * 3600 - 1, "あと1時間"},
               {25 * 3600, "2026/04/04 10時まで"}};
  for (const auto& expected : cases) {
    const DateTime target = now + TimeSpan::FromSeconds(expected.Seconds);
    EXPECT_EQ(DateTimeExtensions::GetLocalizedRemainingText(target, now), expected.Text);
  }
}

TEST_F(FormattingTest, LargeNumbersAreCutNotRounded) {
  Choose(SystemLanguage::Japanese);
  // One decimal is kept and the rest cut: 19999 is 1.9999 times ten thousand and gives 1.9. Single
  // digits from 1 get a leading zero, and from a trillion on the text is fixed.
  const std::pair<std::int64_t, std::string> cases[] = {
      {-5, "-5"},          {0, "0"},
      {7, "07"},           {9999, "9,999"},
      {10000, "1.0万"},    {19999, "1.9万"},
      {1000000, "100.0万"}, {99999999, "9999.9万"},
      {100000000, "1.0億"}, {999999999999, "9999.9億"},
      {1000000000000, "1兆以上"}};
  for (const auto& [value, text] : cases) EXPECT_EQ(NumberExtensions::CalcNumText(value), text);
  Choose(SystemLanguage::English);
  EXPECT_EQ(NumberExtensions::CalcNumText(9999), "9,999");
  EXPECT_EQ(NumberExtensions::CalcNumText(19999), "19.9K");
  EXPECT_EQ(NumberExtensions::CalcNumText(2'450'000), "2.4M");
  EXPECT_EQ(NumberExtensions::CalcNumText(1'000'000'000'000), "over 1T");
}

TEST_F(FormattingTest, HashtagsBecomeLinksButNumbersDoNot) {
  const auto link = [](const std::string& tag) {
    return "<color=#784296><b><link=\"" + tag + "\">" + tag + "</link></b></color>";
  };
  // A tag needs something besides digits, and wide digits count as digits too. The wide sign
  // doesn't begin a tag, but a tag may begin in the middle of a word.
  const std::pair<std::string, std::string> cases[] = {
      {"#abc", link("#abc")},
      {"#123 #１２３ ＃abc # ##", "#123 #１２３ ＃abc # ##"},
      {"#123abc", link("#123abc")},
      {"a#日本語 text", "a" + link("#日本語") + " text"}};
  for (const auto& [text, converted] : cases) {
    EXPECT_EQ(HashTagUtil::ConvertHashTagToHyperLink(text), converted);
  }
  EXPECT_EQ(HashTagUtil::ExtractHashTags("#a, #１ and #b!"), "#a,#b");
}

TEST_F(FormattingTest, TagsAndLabels) {
  // Half of 255 is 127.5, which is rounded up to 128, or 80 in hex.
  EXPECT_EQ(StringUtil::GetStringWithColor("x", Color(1, 0.5f, 0, 1)),
            "<color=#FF8000FF>x</color>");
  EXPECT_EQ(StringUtil::GetNumberSpriteTags("12"), "<sprite=1><sprite=2>");
  EXPECT_EQ(TextHelper::GetFontWeightText(TextHelper::FontType::Medium, "x"),
            "<font-weight=500>x</font-weight>");
  EXPECT_EQ(EnumsExtensions::ToLabel(LiverInfoUserSortMode::GiftAtDescending), "ギフト額 降順");
  // A value outside the enum gives an empty label.
  EXPECT_EQ(EnumsExtensions::ToLabel(LiverAudioInputMode(7)), "");
  EXPECT_EQ(EnumsExtensions::ToSystemLanguage(std::nullopt), SystemLanguage::English);
}

TEST_F(FormattingTest, CharactersBeyondTheFontNeedAPicture) {
  // Here 😀 is the only picture on offer, so 😎 fails although CanBeShown accepts it below.
  const auto isShown = [](std::string_view text) {
    return FontStringVerifier::CheckIfCharactersExistInFontOrSprites(U"😀", *Font::Default(), text);
  };
  EXPECT_TRUE(isShown(""));
  EXPECT_TRUE(isShown("Mira 街😀"));
  EXPECT_FALSE(isShown("Mira 😎"));
  EXPECT_FALSE(isShown("𠮷"));
  // Joined emoji, skin tones, flags and keycaps are several code points each, and all of them have
  // to pass.
  EXPECT_TRUE(FontStringVerifier::CanBeShown("Mira 街😎❤️👩‍🚀👍🏽🇯🇵1️⃣"));
  EXPECT_FALSE(FontStringVerifier::CanBeShown("😎𠮷"));
}

}  // namespace
}  // namespace Zorvan
