/*
 * Turns markup into rows for a list. ToRichText fills in the placeholders, parses the text into a
 * tree and hands each child of the root to AddRows, which picks a builder by the element's name.
 * The builders share helpers for attributes, which fall back to a default when a value is missing
 * or unreadable. An image without a source or a gap without a number throws instead; ToRichText
 * catches that and returns the rows it has so far.
 */
#include "app/ui/rich/XMLTransfer.h"

#include <ranges>
#include <stdexcept>

#include "app/core/util/StringExtensions.h"
#include "app/ui/rich/SourceReplacer.h"
#include "app/ui/rich/XmlNode.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

using StringExtensions::ParseNumber;

constexpr int PaddingFontSize = 24;
// More than any screen is high.
constexpr int LargestGap = 1000;
constexpr const char* FullWidthSpace = "　";

int FontSizeOf(const XmlNode& node, int defaultSize) {
  return ParseNumber<std::int32_t>(node.Get("font-size")).value_or(defaultSize);
}

Color BackgroundOf(const XmlNode& node) {
  const std::string value = node.Get("bg-color");
  if (!value.starts_with('#')) return Color::Clear();
  return Color::Parse(value).value_or(Color::Clear());
}

// One number for all sides, or four: top, left, bottom, right.
XMLTextItemParam::Insets PaddingOf(const XmlNode& node) {
  // "10" gives 10 on all four sides. "1,2" gives no padding at all, and neither does "1,x,3,4",
  // since one unreadable part voids the rest.
  const std::string value = node.Get("padding");
  std::vector<float> sides;
  for (const auto part : std::views::split(value, ',')) {
    const auto side = ParseNumber<float>(std::string_view(part.begin(), part.end()));
    if (!side) return {};
    sides.push_back(*side);
  }
  if (sides.size() == 1) return {sides[0], sides[0], sides[0], sides[0]};
  if (sides.size() == 4) return {sides[0], sides[1], sides[2], sides[3]};
  return {};
}

XMLAlign AlignOf(const XmlNode& node, XMLAlign defaultAlign) {
  const std::string value = node.Get("align");
  if (value == "left") return XMLAlign::Left;
  if (value == "right") return XMLAlign::Right;
  if (value == "center") return XMLAlign::Center;
  return defaultAlign;
}

XMLLink LinkOf(const XmlNode& node) {
  return {node.Get("link"), node.Get("scene"), node.Get("scene-param")};
}

// "#" and six or eight digits; anything else colours nothing.
std::string ColorTagOf(const std::string& value) {
  if (value.size() != 7 && value.size() != 9) return "";
  return "<color=#" + value.substr(1) + ">";
}

std::string WithColor(const std::string& text, const std::string& colorTag) {
  return colorTag.empty() ? text : colorTag + text + "</color>";
}

// The text without the tags of inner elements, except for those of emoji.
std::string FlatTextOf(const XmlNode& node) {
  if (node.Children.empty()) return node.Text;
  std::string text;
  for (const XmlNode& child : node.Children) {
    text += child.Name == "emoji" ? "<emoji>" + FlatTextOf(child) + "</emoji>" : FlatTextOf(child);
  }
  return text;
}

Attribute RunOf(const XmlNode& node, int start) {
  Attribute run;
  run.StartIndex = start;
  if (node.Name == "emoji") {
    run.Text = "<emoji>" + FlatTextOf(node) + "</emoji>";
  } else {
    run.Text = WithColor(FlatTextOf(node), ColorTagOf(node.Get("color")));
    run.Link = LinkOf(node);
  }
  // Counted in UTF-16 units and with the tags: "Hi" in #ff8800 takes 15 for the opening tag, 2 for
  // the text and 8 for the closing tag, 25 in all. The next run of the paragraph then starts at
  // 25.
  run.Length = static_cast<int>(Utf8::Utf16Length(run.Text));
  return run;
}

// `look` gives alignment, size and background, `frame` the sprite and the padding. For a paragraph
// both are the div; in a link block the frame is the link around the child.
XMLTextItemParam RowOfRuns(std::vector<Attribute> runs, const XmlNode& look, const XmlNode& frame,
                           int defaultFontSize) {
  XMLTextItemParam row;
  row.Align = AlignOf(look, XMLAlign::Left);
  // Lines don't break at spaces.
  for (const Attribute& run : runs) {
    // A no-break space is one UTF-16 unit like the space it replaces, so StartIndex and Length
    // still fit the row's text. The runs themselves keep their plain spaces.
    for (const char c : run.Text) c == ' ' ? row.Text += "\u00a0" : row.Text += c;
  }
  row.FontSize = FontSizeOf(look, defaultFontSize);
  row.BgColor = BackgroundOf(look);
  row.SpriteName = frame.Get("bg-src");
  row.Padding = PaddingOf(frame);
  row.Attributes = std::move(runs);
  return row;
}

XMLTextItemParam ParagraphOf(const XmlNode& div, int defaultFontSize) {
  std::vector<Attribute> runs;
  int start = 0;
  for (const XmlNode& child : div.Children) {
    runs.push_back(RunOf(child, start));
    start += runs.back().Length;
  }
  return RowOfRuns(std::move(runs), div, div, defaultFontSize);
}

XMLImageItemParam ImageOf(const XmlNode& img) {
  const std::string* source = img.Find("src");
  if (!source) throw std::invalid_argument("an image without src");
  const auto size = [&](const char* attribute) -> std::optional<float> {
    const int value = ParseNumber<std::int32_t>(img.Get(attribute)).value_or(0);
    // Zero, negative and unreadable sizes count as not given.
    if (value <= 0) return std::nullopt;
    return static_cast<float>(value);
  };
  XMLImageItemParam row;
  row.Align = AlignOf(img, XMLAlign::Center);
  row.Link = LinkOf(img);
  row.ImageUrl = *source;
  row.Width = size("width");
  row.Height = size("height");
  return row;
}

XMLTextItemParam GapOf(const XmlNode& padding) {
  const std::optional<int> lines = ParseNumber<std::int32_t>(padding.Get("value"));
  if (!lines) throw std::invalid_argument("a gap without value");
  XMLTextItemParam row;
  // "3" gives three line breaks, "-2" none, and "5000" stops at 1000, so that a text can't ask for
  // a string of any length.
  row.Text.assign(std::clamp(*lines, 0, LargestGap), '\n');
  row.FontSize = PaddingFontSize;
  return row;
}

// Lines after the first stand as far in as the text behind the bullet.
std::string Indented(const std::string& text) {
  // "one", CR, LF, "two" becomes "one", LF, a full-width space and "two": carriage returns before
  // a break are dropped, and the space follows the break.
  std::string result;
  for (const char c : text) {
    while (c == '\n' && result.ends_with('\r')) result.pop_back();
    result += c;
    if (c == '\n') result += FullWidthSpace;
  }
  return result;
}

void AddList(std::vector<XMLItemParam>& rows, const XmlNode& ul, int defaultFontSize) {
  const std::string itemColor = ColorTagOf(ul.Get("color"));
  const std::string styleColor = ColorTagOf(ul.Get("style-color"));
  const std::string* type = ul.Find("type-str");
  // Find tells a missing type-str from an empty one: without it the default bullet shows, with an
  // empty one none does.
  std::string bullet = type ? *type : "・";
  if (ul.Get("style-position") == "inside") bullet += ' ';
  bullet = WithColor(bullet, styleColor.empty() ? itemColor : styleColor);
  for (const XmlNode& li : ul.Children) {
    // Comments and stray text are children too.
    if (li.Name != "li") continue;
    XMLTextItemParam row;
    row.Link = LinkOf(li);
    row.Text = bullet + Indented(WithColor(FlatTextOf(li), itemColor));
    row.FontSize = FontSizeOf(ul, defaultFontSize);
    row.BgColor = BackgroundOf(li);
    rows.emplace_back(std::move(row));
  }
}

void AddLinkBlock(std::vector<XMLItemParam>& rows, const XmlNode& link, int defaultFontSize) {
  // A block has one or two parts; any other number adds no row, and the text goes on after it.
  if (link.Children.empty() || link.Children.size() > 2) return;
  XMLLinkItemParam block;
  for (const XmlNode& child : link.Children) {
    block.ParamList.push_back(RowOfRuns({RunOf(child, 0)}, child, link, defaultFontSize));
  }
  rows.emplace_back(std::move(block));
}

// An unknown name adds nothing and doesn't end the text. The same goes for text and comments,
// whose name is empty.
void AddRows(std::vector<XMLItemParam>& rows, const XmlNode& node, int defaultFontSize) {
  if (node.Name == "div") {
    rows.emplace_back(ParagraphOf(node, defaultFontSize));
  } else if (node.Name == "img") {
    rows.emplace_back(ImageOf(node));
  } else if (node.Name == "padding") {
    rows.emplace_back(GapOf(node));
  } else if (node.Name == "ul") {
    AddList(rows, node, defaultFontSize);
  } else if (node.Name == "link") {
    AddLinkBlock(rows, node, defaultFontSize);
  }
}

}  // namespace

std::vector<XMLItemParam> XMLTransfer::ToRichText(const std::string& source, int defaultFontSize) {
  // A placeholder stands for its own key.
  static const SourceReplacer replacer(
      [](const std::string& key, std::vector<std::string>) { return key; });
  std::vector<XMLItemParam> rows;
  try {
    // Placeholders go first, so what they leave is parsed as markup too. Parsing is done before
    // the first row is made, so a text that is nested too deeply gives no rows.
    const std::optional<XmlNode> root = XmlNode::Parse(replacer.Replace(source));
    if (!root) return rows;
    for (const XmlNode& child : root->Children) AddRows(rows, child, defaultFontSize);
  } catch (const std::invalid_argument&) {
    // The rows before it still count.
  } catch (const std::length_error&) {
    // Nobody nests that deeply in good faith.
  }
  return rows;
}

std::string XMLTransfer::EscapeCanvasGUIRichTextTag(std::string_view richText) {
  // {0} is the tag's name, {1} a number such as 20 or 0.5, {2} an attribute of a quad. An opening
  // size tag with 20 is cut out and the text behind it stays; one with 50% doesn't match.
  const std::string pattern = StringExtensions::Format(
      R"(<{0}\s*=\s*{1}\s*>|</{0}>|<quad\s*({2}\s*=\s*{1}\s*)*/>)",
      {"(size|material)", R"(((\d+)|(\d*[.]\d+)))", "(material|size|x|y|width|height)"});
  return StringExtensions::ReplaceRegex(richText, pattern, "");
}

}  // namespace Zorvan
