/*
 * Turns post markup into rows and checks the parameters of each: text with colour tags, link
 * ranges, bullets, images, gaps and link blocks. Further tests cover where reading stops at bad
 * input, that extreme input ends in time, and the order in which SourceReplacer expands nested
 * placeholders. These are plain functions on strings, so no app is started.
 */
#include "app/ui/rich/XMLTransfer.h"

#include <gtest/gtest.h>

#include "app/ui/rich/SourceReplacer.h"

namespace Zorvan {
namespace {

std::vector<XMLItemParam> Read(const std::string& source) {
  return XMLTransfer::ToRichText(source);
}
std::vector<XMLItemParam> ReadInside(const std::string& rows) {
  return Read("<post>" + rows + "</post>");
}

// Throws if the row is of another kind, which fails the test that expected a text.
const XMLTextItemParam& TextOf(const XMLItemParam& row) { return std::get<XMLTextItemParam>(row); }

TEST(XMLTransferTest, ParagraphsKeepTheirRuns) {
  const auto rows = ReadInside(
      R"(<div align="center" padding="1,2,3,4" bg-color="#f00" color="#ffffff">a <span color="#ff0000" link="https://x" scene="City">b</span><emoji>cat</emoji></div>)");
  ASSERT_EQ(rows.size(), 1u);
  const XMLTextItemParam& row = TextOf(rows[0]);
  // The blank before the span becomes a no-break space.
  EXPECT_EQ(row.Text, "a\u00a0<color=#ff0000>b</color><emoji>cat</emoji>");
  EXPECT_EQ(row.Align, XMLAlign::Center);
  EXPECT_EQ(row.FontSize, 30);
  EXPECT_EQ(row.BgColor, Color(1, 0, 0, 1));
  EXPECT_EQ(row.Padding, (XMLTextItemParam::Insets{1, 2, 3, 4}));
  ASSERT_EQ(row.Attributes.size(), 3u);
  EXPECT_EQ(row.Attributes[0].Type(), Attribute::LinkType::None);
  EXPECT_EQ(row.Attributes[1].StartIndex, 2);
  // Ranges count the tags as well: 15 for the opening colour tag, 1 for the letter and 8 for the
  // closing tag make 24. The start counts characters, not bytes, as the no-break space is one
  // character.
  EXPECT_EQ(row.Attributes[1].Length, 24);
  EXPECT_EQ(row.Attributes[1].Type(), Attribute::LinkType::Website);
}

TEST(XMLTransferTest, ListsHaveBulletsAndIndentedLines) {
  const auto rows = ReadInside(
      "<ul><li>one\r\ntwo</li>x</ul>"
      R"(<ul type-str="-" style-position="inside" style-color="#00ff00" color="#0000ff"><li scene="City">a</li></ul>)");
  ASSERT_EQ(rows.size(), 2u);
  // The loose x outside the list item is dropped, the line break loses its \r, and the second line
  // is indented by a full-width space to stand under the first.
  EXPECT_EQ(TextOf(rows[0]).Text, "・one\n　two");
  // The bullet has a colour of its own, and with the style "inside" a blank follows it.
  EXPECT_EQ(TextOf(rows[1]).Text, "<color=#00ff00>- </color><color=#0000ff>a</color>");
  EXPECT_EQ(TextOf(rows[1]).Link.SceneName, "City");
}

TEST(XMLTransferTest, ImagesGapsAndLinkBlocks) {
  const auto rows = ReadInside(
      R"(<img src="u" width="x" height="200"/><padding value="2"/><padding value="0"/>)"
      R"(<link><div>a</div><div font-size="20">b</div></link><link><i/><i/><i/></link><link/><table/>)");
  // Image, two gaps and the first link block make four; link blocks without a readable line and
  // the unknown table add no row.
  ASSERT_EQ(rows.size(), 4u);
  const auto& image = std::get<XMLImageItemParam>(rows[0]);
  EXPECT_EQ(image.Align, XMLAlign::Center);
  // An unreadable width counts as not given, and the row is kept.
  EXPECT_EQ(image.Width, std::nullopt);
  EXPECT_EQ(image.Height, 200);
  EXPECT_EQ(TextOf(rows[1]).Text, "\n\n");
  EXPECT_EQ(TextOf(rows[1]).FontSize, 24);
  EXPECT_EQ(TextOf(rows[2]).Text, "");
  const auto& block = std::get<XMLLinkItemParam>(rows[3]);
  ASSERT_EQ(block.ParamList.size(), 2u);
  EXPECT_EQ(block.ParamList[1].FontSize, 20);
}

TEST(XMLTransferTest, WhatCantBeReadEndsTheText) {
  // Markup that is broken as a whole gives no rows, even where a good one came first. A row that
  // is well formed but can't be read ends the list and keeps those before it.
  const std::pair<std::string, std::size_t> cases[] = {
      {"", 0},
      {"plain", 0},
      {"<post/>", 0},
      {"<post><div>a</div>", 0},
      {"<?xml version=\"1.0\"?><post><div>a</div></post>", 0},
      {"<post><div>a</div><img/><div>b</div></post>", 1},
      {"<post><div>a</div><padding value=\"much\"/><div>b</div></post>", 1},
      {"<post><div>smile :></div></post>", 0},
      {"<post><div>a</div></post><post/>", 0}};
  for (const auto& [source, count] : cases) EXPECT_EQ(Read(source).size(), count) << source;
}

TEST(XMLTransferTest, HostileTextsAreReadInTimeAndRoom) {
  const auto repeat = [](std::string_view part, int times) {
    std::string text;
    while (times-- > 0) text += part;
    return text;
  };
  // Too deep a nesting has to be refused rather than followed down, or the stack would run out.
  EXPECT_TRUE(ReadInside(repeat("<div>", 100000) + repeat("</div>", 100000)).empty());
  EXPECT_TRUE(Read(repeat("<:", 100000) + repeat("x", 100000) + repeat(":>", 100000)).empty());
  EXPECT_EQ(ReadInside(repeat("<div>a</div>", 20000)).size(), 20000u);
  // The gap's line breaks are capped, so a huge number can't ask for gigabytes.
  EXPECT_LT(TextOf(ReadInside("<padding value=\"2147483647\"/>")[0]).Text.size(), 10000u);
  // The two entities name each other; it is enough that reading ends.
  Read(R"(<!DOCTYPE a [<!ENTITY b "&c;&c;"><!ENTITY c "&b;">]><a><div>&b;</div></a>)");
  // The length is given because the text holds a zero byte, where a plain literal would be cut
  // off.
  Read(std::string("<a><div>\0\xff\xfe</div></a>", 21));
  EXPECT_EQ(ReadInside("<div font-size=\"99999999999\" align=\"Left\">a</div>").size(), 1u);
}

TEST(XMLTransferTest, PlaceholdersExpandFromTheInside) {
  const SourceReplacer replacer([](const std::string& key, std::vector<std::string> args) {
    return key + (args.empty() ? "" : "(" + args.back() + ")");
  });
  // The inner placeholder goes first: y turns x<:y:>z into the key xyz. The middle one shows its
  // last argument, 2.
  EXPECT_EQ(replacer.Replace("<:a:> <:b,1,2:> <:x<:y:>z:>"), "a b(2) xyz");
  // A comma with nothing after it still makes one argument, an empty one.
  EXPECT_EQ(replacer.Replace("<:b,:>"), "b()");
}

}  // namespace
}  // namespace Zorvan
