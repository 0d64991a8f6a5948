/*
 * Lays out text with a fixed-width font, so that line breaks, positions and sizes can be worked
 * out by hand and compared exactly. Make builds a layout from the fixture's style as it stands at
 * the call, so a test changes the style first. Wrap and LinesOf turn a layout into strings, and
 * Ink draws one to find where pixels land. The last test leaves the fixed font for the default
 * one.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Sprite.h"
#include "engine/text/TextLayout.h"
#include "engine/text/Utf8.h"

namespace Zorvan {
namespace {

using testing::ElementsAre;

/// Font size 20: wide characters take 20, narrow ones 10, lines 20.
class TextLayoutTest : public testing::Test {
 protected:
  TextLayoutTest() {
    _style.Font = Font::FixedMetric();
    _style.Size = 20;
  }

  TextLayout Make(std::string text, float width = TextLayout::Unbounded,
                  float height = TextLayout::Unbounded) const {
    return TextLayout(std::move(text), _style, width, height);
  }

  // A line's First and Count are in UTF-16 units while Text() is UTF-8, tags included, so the cut
  // has to go through Utf8.
  static std::vector<std::string> LinesOf(const TextLayout& layout) {
    std::vector<std::string> lines;
    for (const auto& line : layout.Lines()) {
      lines.emplace_back(Utf8::Utf16Substring(layout.Text(), line.First, line.Count));
    }
    return lines;
  }

  std::vector<std::string> Wrap(std::string text, float width) const {
    return LinesOf(Make(std::move(text), width));
  }

  /// The columns and rows of a drawing in which something shows.
  static Rect Ink(const TextLayout& layout, int visible = TextStyle::All) {
    Painter painter(200, 100);
    layout.Draw(painter, {0, 0}, Color::Black(), visible);
    Rect ink;
    for (int i = 0; i < 200 * 100; ++i) {
      // The drawing is 200 pixels wide, so pixel 450 is column 50 of row 2. A top byte below 64
      // counts as empty, which keeps faint edges out of the rectangle.
      if (painter.Pixels()[i] >> 24 < 64) continue;
      ink = ink.Union({float(i % 200), float(i / 200), 1, 1});
    }
    return ink;
  }

  TextStyle _style;
};

TEST_F(TextLayoutTest, BreaksLinesBetweenKanjiAndBetweenWords) {
  EXPECT_THAT(Wrap("日本語文章", 60), ElementsAre("日本語", "文章"));
  EXPECT_THAT(Wrap("one two three", 80), ElementsAre("one two ", "three"));
  EXPECT_THAT(Wrap("unbreakable", 40), ElementsAre("unbr", "eaka", "ble"));
  // A line break belongs to the line it ends, and one at the very end opens an empty line.
  EXPECT_THAT(Wrap("a\n\nb\n", 80), ElementsAre("a\n", "\n", "b\n", ""));
  // Neither punctuation nor small kana begin a line; an opening bracket does not end one.
  EXPECT_THAT(Wrap("日本語。文", 60), ElementsAre("日本", "語。文"));
  EXPECT_THAT(Wrap("あいうっと", 60), ElementsAre("あい", "うっと"));
  EXPECT_THAT(Wrap("あい「う」", 60), ElementsAre("あい", "「う」"));
  EXPECT_THAT(Wrap("やっほー！", 60), ElementsAre("やっ", "ほー！"));
  // 歌おう, the space and # take 80 of 90, but the sign moves down with its word.
  EXPECT_THAT(Wrap("歌おう #朝活", 90), ElementsAre("歌おう ", "#朝活"));
  EXPECT_THAT(Wrap("歌おう＃朝活", 80), ElementsAre("歌おう", "＃朝活"));
  EXPECT_THAT(Wrap("ねえ @さくら", 90), ElementsAre("ねえ ", "@さくら"));
  // Phrases stay whole, unless that took another line.
  EXPECT_THAT(Wrap("生年月日の入力", 120), ElementsAre("生年月日の", "入力"));
  // Whole phrases would need three lines here, so the eight characters fill two lines of 80
  // instead.
  EXPECT_THAT(Wrap("生年月日の入力を", 80), ElementsAre("生年月日", "の入力を"));
}

TEST_F(TextLayoutTest, KeepsJapaneseWordsWhole) {
  // The dictionary cuts kana that it does not know: くだ|さい, いきま|しょう, 新|しい, ふれ|あい.
  EXPECT_THAT(Wrap("街をごらんください", 140), ElementsAre("街を", "ごらんください"));
  EXPECT_THAT(Wrap("丘へいきましょう。", 160), ElementsAre("丘へ", "いきましょう。"));
  EXPECT_THAT(Wrap("夜は新しい歌", 80), ElementsAre("夜は", "新しい歌"));
  EXPECT_THAT(Wrap("テキストチャットを使う", 160), ElementsAre("テキストチャット", "を使う"));
  EXPECT_THAT(Wrap("街も見せてやらんかね", 160), ElementsAre("街も", "見せてやらんかね"));
  EXPECT_THAT(Wrap("おはようございます", 120), ElementsAre("おはよう", "ございます"));
  EXPECT_THAT(Wrap("ありがとうございました", 120), ElementsAre("ありがとう", "ございました"));
  EXPECT_THAT(Wrap("この「歌」がいい", 100), ElementsAre("この", "「歌」が", "いい"));
  EXPECT_THAT(Wrap("服を着せ替えよう", 140), ElementsAre("服を", "着せ替えよう"));
  EXPECT_THAT(Wrap("歌を利用する人", 100), ElementsAre("歌を", "利用する人"));
  EXPECT_THAT(Wrap("歌をタップする", 100), ElementsAre("歌を", "タップする"));
  EXPECT_THAT(Wrap("選んだことをお勧めします", 140), ElementsAre("選んだことを", "お勧めします"));
  EXPECT_THAT(Wrap("知らないと言うことにしている", 160),
              ElementsAre("知らないと言う", "ことにしている"));
  EXPECT_THAT(Wrap("街の案内ならおまかせ！", 120), ElementsAre("街の案内なら", "おまかせ！"));
  EXPECT_THAT(Wrap("部屋に手がかりが", 100), ElementsAre("部屋に", "手がかりが"));
  // They take another line, unless the box has no room for it.
  const std::string text = "花見はカメラでとろう";
  EXPECT_THAT(Wrap(text, 100), ElementsAre("花見は", "カメラで", "とろう"));
  EXPECT_THAT(LinesOf(Make(text, 100, 60)), ElementsAre("花見は", "カメラで", "とろう"));
  // A height of 50 holds two lines of 20, not three, so the ten characters fill two lines of five
  // and カメラ is cut.
  EXPECT_THAT(LinesOf(Make(text, 100, 50)), ElementsAre("花見はカメ", "ラでとろう"));
  // A word that is longer than the line is cut, the others are not.
  EXPECT_THAT(Wrap("ふしぎなのでしょう。では解きましょう", 140),
              ElementsAre("ふしぎなので", "しょう。では", "解きましょう"));
  // Every paragraph counts: the second one takes the last line that is left.
  EXPECT_THAT(LinesOf(Make("花\n" + text, 100, 80)),
              ElementsAre("花\n", "花見は", "カメラで", "とろう"));
}

TEST_F(TextLayoutTest, MeasuresAtOnce) {
  const auto layout = Make("日本語 ab\nx", 60);
  // The width is that of the longest line before wrapping, 60 + 10 + 20; the height counts the
  // wrapped lines, three of 20.
  EXPECT_EQ(layout.PreferredWidth(), 90);
  EXPECT_EQ(layout.PreferredHeight(), 60);
  EXPECT_EQ(TextLayout::Measure("日本語 ab", _style, 60), (Vector2{60, 40}));
  EXPECT_EQ(Make("").PreferredHeight(), 0);
  // A box of the preferred size holds the text without wrapping it.
  EXPECT_EQ(Make("日本語 ab\nx", layout.PreferredWidth()).Lines().size(), 2u);
}

TEST_F(TextLayoutTest, KnowsThePlaceOfEveryUtf16Unit) {
  // Units 0 to 2 are the opening tag, 3 is a, 4 to 7 are the closing tag, 8 and 9 the halves of
  // the emoji, 10 the line break and 11 is 日.
  const auto layout = Make("<b>a</b>😀\n日");
  ASSERT_EQ(layout.Characters().size(), Utf8::Utf16Length(layout.Text()));
  const auto& tag = layout.Characters()[0];
  EXPECT_TRUE(tag.IsTag);
  EXPECT_EQ(tag.Advance, 0);
  const auto& emoji = layout.Characters()[8];
  EXPECT_EQ(emoji.Cursor, (Vector2{10, 0}));
  EXPECT_EQ(emoji.Advance, 20);
  EXPECT_EQ(layout.Characters()[9].Advance, 0) << "second half of the pair";
  const auto& last = layout.Characters()[11];
  EXPECT_EQ(last.Line, 1);
  EXPECT_EQ(last.Cursor, (Vector2{0, 20}));
  EXPECT_EQ(layout.ByteOf(11), layout.Text().size() - 3);
  EXPECT_EQ(layout.CharacterOf(layout.Text().size() - 3), 11);
}

TEST_F(TextLayoutTest, AppliesTags) {
  // Width is End.X plus 10 for the x. With size 40 b takes 20, so x stands at 10 + 20; half an em
  // is 10, so cspace gives a and b 20 each; an indent of 2em sets the place to 40, whatever stood
  // before it.
  const struct {
    const char* Text;
    Vector2 End;  // where the x at the end stands
    float Width;
  } cases[] = {
      {"a<size=40>b</size>x", {30, 0}, 40},
      {"a<size=50%>b</size>x", {15, 0}, 25},
      {"a<size=+20>b</size>x", {30, 0}, 40},
      {"<cspace=0.5em>ab</cspace>x", {40, 0}, 50},
      {"<mspace=30px>ab</mspace>x", {60, 0}, 70},
      {"a<space=-0.2em>x", {6, 0}, 16},
      {"a<indent=2em>x", {40, 0}, 50},
      {"a<br>x", {0, 20}, 10},
      {"<line-height=150%>a\nx", {0, 30}, 10},
      {"a\n<line-indent=15>b\nx", {15, 40}, 25},
      {"<noparse><b></noparse>x", {30, 0}, 40},
      {"<font-weight=\"500\">a</font-weight>x", {10, 0}, 20},
      {"<COLOR=red><#00ff00><alpha=#80><u><i><s><mark=#ffff00>ax", {10, 0}, 20},
      // Unbalanced and unknown ones.
      {"</b></color></size></link><b>a<b>x", {10, 0}, 20},
      {"1 < 2x", {50, 0}, 60},
      {"<3<foo>x", {70, 0}, 80},
      {"<size=big>x", {100, 0}, 110},
      {"<size=1e99>x", {110, 0}, 120},
  };
  // What is no valid tag shows as text, 10 for each character: size=big with its brackets takes
  // 100. Closing tags without a partner take nothing.
  for (const auto& [text, end, width] : cases) {
    const auto layout = Make(text);
    EXPECT_EQ(layout.Characters().back().Cursor, end) << text;
    EXPECT_FLOAT_EQ(layout.PreferredWidth(), width) << text;
  }
  EXPECT_EQ(TextLayout::PlainText("a<b>b</b><br><color=red>c<3"), "ab\nc<3");
  _style.RichText = false;
  EXPECT_EQ(Make("<b>x").PreferredWidth(), 40);
}

TEST_F(TextLayoutTest, CentredLinesAreAboutEquallyLong) {
  EXPECT_THAT(Wrap("one two three four", 150), ElementsAre("one two three ", "four"));
  _style.Horizontal = HorizontalAlignment::Center;
  // Four characters would fit into 80 and leave one behind; three and two are more even.
  EXPECT_THAT(Wrap("日本語文章", 80), ElementsAre("日本語", "文章"));
  EXPECT_THAT(Wrap("one two three four\nfive", 150), ElementsAre("one two ", "three four\n", "five"));
  EXPECT_THAT(Wrap("unbreakable", 40), ElementsAre("unbr", "eaka", "ble"));
}

TEST_F(TextLayoutTest, AlignsInTheBoxAndBeyondIt) {
  _style.Horizontal = HorizontalAlignment::Center;
  EXPECT_EQ(Make("ab", 100).Lines()[0].X, 40);
  EXPECT_EQ(Make("<align=\"right\">ab", 100).Lines()[0].X, 80);
  _style.Horizontal = HorizontalAlignment::Justified;
  const auto justified = Make("aa bb cc", 60);
  // aa bb is 50 wide, and the 10 left of 60 widen its space, so the first b moves from 30 to 40.
  EXPECT_EQ(justified.Characters()[3].Cursor.X, 40) << "the space takes what is left over";

  const auto centerHeight = [&](VerticalAlignment vertical, const char* text) {
    _style.Vertical = vertical;
    return Make(text, 100, 50).Bounds().Center().Y;
  };
  const auto heights = [&](const char* text) {
    return std::array{centerHeight(VerticalAlignment::Top, text),
                      centerHeight(VerticalAlignment::Geometry, text),
                      centerHeight(VerticalAlignment::Bottom, text)};
  };
  const auto fitting = heights("日\n本");
  EXPECT_LT(fitting[0], fitting[1]);
  EXPECT_LT(fitting[1], fitting[2]);
  // Four lines are 80 high in a box of 50: top alignment lets them stick out below and bottom
  // alignment above, so the order turns round.
  const auto tooHigh = heights("日\n本\n語\n文");
  EXPECT_GT(tooHigh[0], tooHigh[1]);
  EXPECT_GT(tooHigh[1], tooHigh[2]);
}

TEST_F(TextLayoutTest, CutsWhatTheBoxCannotHold) {
  EXPECT_FALSE(Make("日本語文章", 60, 20).IsCut()) << "text may stick out";
  EXPECT_EQ(Make("日本語文章", 60, 20).Bounds().Height, 40);

  _style.Overflow = TextOverflow::Ellipsis;
  // The ellipsis is not among the characters, so this is where the kept text ends: 40 in the first
  // case, while the line's Width is 60.
  const auto ends = [](const TextLayout& layout) {
    float end = 0;
    for (const auto& character : layout.Characters()) {
      end = std::max(end, character.Cursor.X + character.Advance);
    }
    return end;
  };
  auto cut = Make("日本語文章", 60, 20);
  EXPECT_TRUE(cut.IsCut());
  EXPECT_EQ(cut.Lines().size(), 1u);
  EXPECT_EQ(ends(cut), 40);
  EXPECT_EQ(cut.Lines()[0].Width, 60) << "with the ellipsis";
  EXPECT_GT(Ink(cut).MaxX(), 45);
  // The preferred height is that of the uncut text, so a caller can learn how much room it needs.
  EXPECT_EQ(cut.PreferredHeight(), 40);
  EXPECT_FALSE(Make("日本語", 60, 20).IsCut());
  EXPECT_EQ(ends(Make("ab cdefghijkl", 60, 20)), 40) << "also within a word";

  _style.Wrap = false;
  EXPECT_EQ(ends(Make("abcdefgh", 60)), 40);
  _style.Overflow = TextOverflow::Truncate;
  EXPECT_EQ(ends(Make("abcdefgh", 60)), 60);
  EXPECT_LE(Ink(Make("abcdefgh", 60)).MaxX(), 60);

  _style.Wrap = true;
  _style.MaxLines = 2;
  EXPECT_EQ(Make("a\nb\nc").PreferredHeight(), 40);
  // A box too small for anything still gives a layout.
  EXPECT_TRUE(Make("日本語", 0, 0).IsCut());
}

TEST_F(TextLayoutTest, ShrinksToFit) {
  _style.AutoSize = true;
  _style.MinSize = 8;
  _style.Wrap = false;
  EXPECT_EQ(Make("日本語", 100, 30).FontSize(), 20) << "no need to shrink";
  // Seven characters share 84, which gives 12; the next box would need less than 2, so MinSize
  // holds at 8.
  EXPECT_EQ(Make("日本語文章文章", 84, 30).FontSize(), 12);
  EXPECT_EQ(Make("日本語文章文章", 10, 30).FontSize(), 8);
  _style.Wrap = true;
  // At 12 the five characters fill one line of 60; larger ones would wrap, and two lines are too
  // high for 20.
  EXPECT_EQ(Make("日本語文章", 60, 20).FontSize(), 12);
}

TEST_F(TextLayoutTest, FindsLinksOnEveryLineTheyCover) {
  // The height allows two lines, ab日本 and 語c, so the link covers 20 to 60 on the first and 0 to 20
  // on the second.
  const auto layout = Make("ab<link=\"#tag x\">日本語</link>c", 60, 40);
  ASSERT_EQ(layout.Lines().size(), 2u);
  const auto* link = layout.LinkAt({30, 10});
  ASSERT_NE(link, nullptr);
  EXPECT_EQ(*link, "#tag x");
  EXPECT_NE(layout.LinkAt({10, 30}), nullptr);
  EXPECT_EQ(layout.LinkAt({10, 10}), nullptr) << "before it";
  EXPECT_EQ(layout.LinkAt({25, 30}), nullptr) << "behind it";
  EXPECT_EQ(layout.LinkAt({30, 50}), nullptr) << "below it";
}

TEST_F(TextLayoutTest, MovesBetweenPointsAndCarets) {
  _style.RichText = false;
  // Units are a 0, the emoji 1 and 2, b 3, the line break 4 and 日 5, so 6 is the end. The emoji
  // spans 10 to 30, and 28 is nearer to its far side.
  const auto layout = Make("a😀b\n日");
  EXPECT_EQ(layout.CaretNear({0, 5}), 0);
  EXPECT_EQ(layout.CaretNear({12, 5}), 1);
  EXPECT_EQ(layout.CaretNear({28, 5}), 3) << "never inside a pair";
  EXPECT_EQ(layout.CaretNear({500, 5}), 4) << "before the line break";
  EXPECT_EQ(layout.CaretNear({500, 500}), 6);
  EXPECT_EQ(layout.CaretAt(4), (Rect{40, 0, 0, 20}));
  EXPECT_EQ(layout.CaretAt(6), (Rect{20, 20, 0, 20}));
  EXPECT_EQ(Make("").CaretAt(0), (Rect{0, 0, 0, 20}));
  EXPECT_EQ(Make("a\n").CaretAt(2), (Rect{0, 20, 0, 20}));
}

TEST_F(TextLayoutTest, ShowsOnlyTheFirstCharacters) {
  // Tags do not use up the count: 1 shows 日, and 3 reach 語, which stands from 40 to 60.
  const auto layout = Make("<b>日本</b>語");
  EXPECT_TRUE(Ink(layout, 0).IsEmpty());
  EXPECT_LE(Ink(layout, 1).MaxX(), 20);
  EXPECT_GT(Ink(layout, 3).MaxX(), 50);
  EXPECT_EQ(Ink(layout, 99999), Ink(layout));
}

TEST_F(TextLayoutTest, DrawsPicturesFoundByNameOrCharacter) {
  const auto sprite =
      std::make_shared<Sprite>(std::make_shared<Texture>(20, 10, Color32{0, 0, 0, 255}));
  std::vector<std::string> asked;
  _style.Sprites = [&](std::string_view name) {
    asked.emplace_back(name);
    // No picture for the ? leaves no gap: the two others take 40 each at a height of 20, so a
    // stands at 80.
    return name == "?" ? nullptr : sprite;
  };
  const auto layout = Make("<sprite=7><sprite=\"set\" name=\"coin\"><sprite=?>a");
  EXPECT_THAT(asked, ElementsAre("7", "coin", "?"));
  EXPECT_EQ(layout.Characters().back().Cursor.X, 80) << "twice as wide as high";
  EXPECT_GE(Ink(layout).Height, 19);
}

TEST_F(TextLayoutTest, DefaultFontDrawsEveryScriptAndWeight) {
  _style.Font = nullptr;
  for (const char* text : {"日本", "abc", "😀", "❤\uFE0F", "สวัสดี", "العربية", "한국어",
                           "<b>b</b><i>i</i><font-weight=500>m"}) {
    EXPECT_GT(Ink(Make(text)).Width, 5) << text;
  }
  EXPECT_TRUE(Font::Default()->HasCharacter(U'日'));
  EXPECT_TRUE(Font::Default()->HasCharacter('\n'));
  // The emoji was drawn above all the same, so a false here does not mean that the text cannot
  // show the character.
  EXPECT_FALSE(Font::Default()->HasCharacter(U'😀'));
}

}  // namespace
}  // namespace Zorvan
