/*
 * Turns a tagged text into a placed layout, stage by stage. Measure reads the markup, shapes its
 * characters into clusters, breaks these into lines and finds the height; Fits stops there, while
 * Fill goes on to cut, align and place what was measured. Lines are ranges of clusters and
 * clusters are ranges of glyphs, all by index into shared vectors, so more may be appended but
 * nothing moved once a line refers to it. Clusters stay in reading order until Place turns
 * right-to-left ones round. CutLines must come before the vertical shift, and PlaceTags after the
 * last line.
 */
#include "engine/text/TextLayouter.h"

#include "engine/graphics/Sprite.h"
#include "engine/text/Unicode.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

using Kind = MarkupItem::Kind;

// Widths that were measured once and come back as a box's size may have been rounded on the way.
constexpr float Tolerance = 0.05f;
// Of clusters. Beyond that somebody wants to keep the reader's app busy.
constexpr std::size_t LongestRefined = 4000;
constexpr char32_t EmojiSelector = 0xFE0F;
constexpr char32_t Keycap = 0x20E3;

// Spaces that may hang over a line's end and do not count towards its width there. The no-break
// space is not one of them.
bool IsSpace(char32_t c) {
  return c == ' ' || c == 0x3000;
}

}  // namespace

// NaN and negative sizes become 0, so that later comparisons hold; infinity passes through and
// stands for no box.
TextLayouter::TextLayouter(const TextStyle& style, float width, float height)
    : _style(style),
      _font(style.Font ? *style.Font : *Font::Default()),
      _width(std::isnan(width) ? 0 : std::max(0.f, width)),
      _height(std::isnan(height) ? 0 : std::max(0.f, height)) {}

// Each call measures afresh, so sizes can be tried in any order. A parted word fails even though
// its pieces fit the width, so automatic size gets smaller instead of cutting words.
bool TextLayouter::Fits(std::string_view text, float size) {
  Measure(text, size);
  const bool isWideEnough = !_isWordBroken && std::ranges::all_of(_lines, [&](const Line& line) {
    return line.Width <= _width + Tolerance;
  });
  const bool hasAllLines = _style.MaxLines <= 0 || int(_lines.size()) <= _style.MaxLines;
  return isWideEnough && hasAllLines && _contentHeight <= _height + Tolerance;
}

void TextLayouter::Fill(TextLayout& layout, float size) {
  Measure(layout._text, size);
  layout._fontSize = size;
  layout._preferredWidth = _preferredWidth;
  CutLines();
  layout._characters = std::move(_markup.Characters);
  auto drawing = std::make_unique<TextLayout::Drawing>();
  drawing->Attributes = _markup.Attributes;
  drawing->Links = _markup.Links;
  layout._drawing = std::move(drawing);
  layout._preferredHeight = layout._text.empty() ? 0 : _contentHeight;
  const float shift = VerticalShift();
  for (std::size_t i = 0; i < _lines.size(); ++i) Place(layout, _lines[i], int(i), shift);
  layout._isCut = _isCut;
  PlaceTags(layout);
}

void TextLayouter::Measure(std::string_view text, float size) {
  _size = size;
  _markup = Markup::Read(text, _style, size, _width);
  _clusters.clear();
  _glyphs.clear();
  _lines.clear();
  _preferredWidth = 0;
  _isWordBroken = _isCut = false;
  _linesLeft = 0;
  for (std::size_t i = 0; i < _markup.Items.size();) {
    const auto& item = _markup.Items[i];
    if (item.Type == Kind::Character) {
      i = ShapeRun(i);
      continue;
    }
    Cluster cluster{.Type = item.Type, .FirstItem = int(i), .Attributes = item.Attributes};
    if (item.Type == Kind::Space) cluster.Advance = item.Amount;
    if (item.Type == Kind::Picture) {
      const auto picture = item.Picture->NativeSize();
      const float em = _markup.Attributes[std::size_t(item.Attributes)].Size;
      // Pictures are as high as the font size: 64 by 32 at size 20 becomes 40 wide. One without
      // height becomes a square.
      Finish(cluster, picture.Y > 0 ? em * picture.X / picture.Y : em);
    }
    _clusters.push_back(cluster);
    ++i;
  }
  BreakLines();
  MeasureLines();
  // The first pass runs with no lines to spare, as only its result tells the height in use.
  if (!_needsLines) return;
  // Words had to be parted to save lines. What the box has left over can keep them whole.
  _linesLeft = LinesLeft();
  if (_linesLeft == 0) return;
  _lines.clear();
  BreakLines();
  MeasureLines();
}

/// Shapes the characters from `first` that one face draws in one size; returns the first beyond.
std::size_t TextLayouter::ShapeRun(std::size_t first) {
  const auto& items = _markup.Items;
  const auto& attributes = _markup.Attributes[std::size_t(items[first].Attributes)];
  const auto faceAt = [&](std::size_t i) {
    const char32_t next =
        i + 1 < items.size() && items[i + 1].Type == Kind::Character ? items[i + 1].Character : 0;
    const bool asEmoji = next == EmojiSelector || next == Keycap;
    return &_font.FaceFor(items[i].Character, asEmoji, attributes.Weight, attributes.Italic);
  };
  const auto* face = faceAt(first);
  const int script = Unicode::ShapingScript(items[first].Character);
  std::string text;
  std::vector<std::uint32_t> starts;
  std::size_t i = first;
  for (; i < items.size() && items[i].Type == Kind::Character; ++i) {
    const char32_t c = items[i].Character;
    // Joined characters never start a run: they belong to what they modify, even where attributes
    // or face differ.
    if (i > first && !Unicode::IsJoined(c)) {
      if (items[i].Attributes != items[first].Attributes) break;
      // A space between words of another script belongs to them, so that they stay one text.
      const bool isInside = c == ' ' && face->Has(c) && !face->IsColored();
      // U+200D, the zero-width joiner, glues emoji into one picture, so the next character must
      // reach the same Shape call.
      const bool isAfterJoiner = items[i - 1].Character == 0x200D;
      const bool isSame = Unicode::ShapingScript(c) == script && faceAt(i) == face;
      if (!isInside && !isAfterJoiner && !isSame) break;
    }
    starts.push_back(std::uint32_t(text.size()));
    Utf8::Append(text, c);
  }
  AddClusters(*face->Shape(text), *face, starts, int(first));
  return i;
}

void TextLayouter::AddClusters(const ShapedText& shaped, const FontFace& face,
                               const std::vector<std::uint32_t>& starts, int firstItem) {
  // Glyphs with the same byte are drawn as one and make one cluster: a ligature for three letters
  // gives one cluster with three items.
  const auto& glyphs = shaped.Glyphs;
  const auto firstCluster = _clusters.size();
  for (std::size_t i = 0; i < glyphs.size();) {
    const auto byte = glyphs[i].Byte;
    const int item = int(std::ranges::lower_bound(starts, byte) - starts.begin());
    Cluster cluster{.Type = Kind::Character,
                    .FirstItem = firstItem + item,
                    .Attributes = _markup.Items[std::size_t(firstItem + item)].Attributes,
                    .Face = &face,
                    .FirstGlyph = _glyphs.size(),
                    .IsRightToLeft = shaped.IsRightToLeft};
    const float size = _markup.Attributes[std::size_t(cluster.Attributes)].Size;
    float width = 0;
    for (; i < glyphs.size() && glyphs[i].Byte == byte; ++i) {
      _glyphs.push_back(glyphs[i]);
      _glyphs.back().X += width;
      width += glyphs[i].Advance;
    }
    cluster.GlyphCount = _glyphs.size() - cluster.FirstGlyph;
    const char32_t character = _markup.Items[std::size_t(cluster.FirstItem)].Character;
    cluster.IsSpace = IsSpace(character);
    const float natural = width * size;
    // Wide characters get a full size, others half of it, and the glyph is centred: at size 20 one
    // of 8 gets 10 and a shift of 1. Marks without width are left alone.
    if (_font.IsFixedMetric() && width > 0) {
      const float fixed = Unicode::IsWide(character) ? size : size / 2;
      cluster.Shift = (fixed - natural) / 2;
      Finish(cluster, fixed);
    } else {
      Finish(cluster, natural);
    }
    _clusters.push_back(cluster);
  }
  // From here on clusters stand in reading order; right-to-left ones are turned round when placed.
  if (shaped.IsRightToLeft) {
    std::reverse(_clusters.begin() + std::ptrdiff_t(firstCluster), _clusters.end());
  }
  // Each cluster reaches to the next one's first item, found from the end backwards: 5 items with
  // clusters at 0, 3 and 4 give the counts 1, 1 and 3. Before the reversal above, right-to-left
  // ones would come out negative.
  int end = firstItem + int(starts.size());
  for (auto i = _clusters.size(); i > firstCluster; --i) {
    _clusters[i - 1].ItemCount = end - _clusters[i - 1].FirstItem;
    end = _clusters[i - 1].FirstItem;
  }
}

/// Applies what the tags and the style say about a character's width.
void TextLayouter::Finish(Cluster& cluster, float natural) const {
  const auto& attributes = _markup.Attributes[std::size_t(cluster.Attributes)];
  cluster.Advance = natural;
  // Centres the glyph in the fixed width, on top of an earlier shift: 8 wide in 12 adds 2.
  // Characters with no width must stay so, or they would push the text apart.
  if (attributes.Monospace && natural > 0) {
    cluster.Shift += (*attributes.Monospace - natural) / 2;
    cluster.Advance = *attributes.Monospace;
  }
  if (natural > 0) {
    cluster.Advance += attributes.Spacing + _style.CharacterSpacing / 100 * attributes.Size;
  }
}

// A break belongs to the paragraph it ends. The call behind the loop also runs for an empty rest,
// so an empty text, or one that ends in a break, gets a line there, and _lines is never empty.
void TextLayouter::BreakLines() {
  _needsLines = false;
  std::size_t first = 0;
  for (std::size_t i = 0; i < _clusters.size(); ++i) {
    if (_clusters[i].Type != Kind::Break) continue;
    BreakParagraph(first, i + 1);
    first = i + 1;
  }
  BreakParagraph(first, _clusters.size());
}

void TextLayouter::BreakParagraph(std::size_t first, std::size_t end) {
  const float whole = Extent(first, end, true);
  _preferredWidth = std::max(_preferredWidth, whole);
  if (!_style.Wrap || whole <= _width + Tolerance) {
    _lines.push_back({first, end, true, true});
    return;
  }
  // The line rule is kept in CanCutBefore, since Refine overwrites CanBreakBefore with other
  // rules; Wrap falls back on it for a word that is too long.
  FindBreaks(first, end, Unicode::LineBreaks);
  for (auto i = first; i < end; ++i) _clusters[i].CanCutBefore = _clusters[i].CanBreakBefore;
  const std::size_t firstLine = _lines.size();
  const bool isWhole = Wrap(first, end, _width);
  _isWordBroken |= !isWhole;
  if (isWhole && end - first <= LongestRefined) Refine(first, end, firstLine);
}

/// Returns whether no word was longer than the line.
bool TextLayouter::Wrap(std::size_t first, std::size_t end, float width) {
  bool isAfterBreak = true, isWhole = true;
  float x = LineStart(first, isAfterBreak);
  std::size_t lastBreak = first, lastCut = first;
  for (std::size_t i = first; i < end; ++i) {
    const auto& cluster = _clusters[i];
    // Noted before the test for the width, so that this very cluster can begin the next line.
    if (cluster.CanBreakBefore) lastBreak = i;
    if (cluster.CanCutBefore) lastCut = i;
    const float next = After(x, cluster);
    const bool isTooLong = next > width + Tolerance && !cluster.IsSpace &&
                           cluster.Type != Kind::Break && cluster.Type != Kind::Space;
    // A line takes at least one cluster, so the loop moves on even at width 0.
    if (!isTooLong || i == first) {
      x = next;
      continue;
    }
    // A word longer than the line is cut where the line ends.
    const auto cut = lastBreak > first ? lastBreak : lastCut > first ? lastCut : i;
    isWhole &= lastBreak > first;
    _lines.push_back({first, cut, isAfterBreak, false});
    isAfterBreak = false;
    first = lastBreak = lastCut = cut;
    x = LineStart(first, false);
    // Measures again from the cut. With width 75 and clusters of 30, a space of 10, 30 and 30, the
    // last one would end at 100; with a break before the third, the line ends there and i goes on
    // with it.
    i = cut - 1;
  }
  _lines.push_back({first, end, isAfterBreak, true});
  return isWhole;
}

// Phrases stay whole, or at least words, where that takes no more lines than there is room for.
// Centred lines get about equally long.
void TextLayouter::Refine(std::size_t first, std::size_t end, std::size_t firstLine) {
  // The plain wrap sets how many lines may be used, and wrapAt reads most and mustBeWhole as they
  // stand at each call.
  const std::size_t fewest = _lines.size() - firstLine;
  std::size_t most = fewest;
  bool mustBeWhole = true;
  const auto wrapAt = [&](float width) {
    _lines.erase(_lines.begin() + std::ptrdiff_t(firstLine), _lines.end());
    const bool isWhole = Wrap(first, end, width);
    return (isWhole || !mustBeWhole) && _lines.size() - firstLine <= most;
  };
  const auto canBreakBy = [&](BreakRule rule) {
    FindBreaks(first, end, rule);
    return wrapAt(_width);
  };
  const auto keepsWords = [&] {
    // Tries whole phrases before words, and both before it spends another line. Without spare
    // lines only the first count is tried.
    for (most = fewest; most <= fewest + _linesLeft; ++most) {
      if (canBreakBy(Unicode::PhraseBreaks) || canBreakBy(Unicode::WordBreaks)) return true;
    }
    return false;
  };
  if (!keepsWords()) {
    // Tells Measure that spare lines would help, which starts its second pass if there are any.
    _needsLines = true;
    // One that is longer than the line need not cost the others their ends.
    mustBeWhole = false;
    if (!keepsWords()) {
      most = fewest;
      canBreakBy(Unicode::LineBreaks);
    }
  }
  // What this paragraph uses is gone for the ones behind it.
  _linesLeft -= most - fewest;
  if (_style.Horizontal != HorizontalAlignment::Center) return;
  // Halves its way to the narrowest width that needs no more lines, to a quarter of the font size.
  // At width 200 and size 16, it goes from a span of 100 to 3.125 in five steps.
  float enough = _width, tooNarrow = _width / 2;
  while (enough - tooNarrow > _size / 4) {
    const float middle = (enough + tooNarrow) / 2;
    (wrapAt(middle) ? enough : tooNarrow) = middle;
  }
  // The last width tried may have been too narrow, so the good one is wrapped once more.
  wrapAt(enough);
}

/// How many more lines the box would hold. More than two for a paragraph help no word.
std::size_t TextLayouter::LinesLeft() const {
  constexpr float Most = 2;
  float step = 1;
  for (const auto& line : _lines) step = std::max(step, line.Step);
  // Capped before the cast, as a box without a height limit gives infinity here. With 30 pixels
  // left and a step of 20, it is 1.5, so one line.
  const float inBox = std::min(Most, (_height - _contentHeight + Tolerance) / step);
  const auto allowed =
      _style.MaxLines > 0 ? std::size_t(_style.MaxLines) : std::size_t(TextStyle::All);
  if (inBox < 1 || _lines.size() >= allowed) return 0;
  return std::min(std::size_t(inBox), allowed - _lines.size());
}

// Rebuilds the text for the rule and maps its byte positions back to clusters. Both lists must
// ascend for the single walk, and a break inside a cluster matches no start and is passed over.
// U+FFFC stands for a picture, so that the rule sees something there.
void TextLayouter::FindBreaks(std::size_t first, std::size_t end, BreakRule rule) {
  std::string text;
  std::vector<std::size_t> starts;
  for (auto i = first; i < end; ++i) {
    const auto& cluster = _clusters[i];
    starts.push_back(text.size());
    if (cluster.Type == Kind::Picture) Utf8::Append(text, 0xFFFC);
    if (cluster.Type != Kind::Character) continue;
    for (int k = 0; k < cluster.ItemCount; ++k) {
      Utf8::Append(text, _markup.Items[std::size_t(cluster.FirstItem + k)].Character);
    }
  }
  const auto breaks = rule(text);
  auto next = breaks.begin();
  for (auto i = first; i < end; ++i) {
    const auto start = starts[i - first];
    while (next != breaks.end() && *next < start) ++next;
    // Clusters without text share a start with the one behind them; the first of them counts.
    const bool isFirstHere = i == first || starts[i - first - 1] != start;
    _clusters[i].CanBreakBefore = isFirstHere && next != breaks.end() && *next == start;
  }
}

// One past the last cluster is allowed: an empty last line takes the attributes from the text's
// end.
const TextAttributes& TextLayouter::AttributesAt(std::size_t cluster) const {
  return cluster < _clusters.size() ? _markup.Attributes[std::size_t(_clusters[cluster].Attributes)]
                                    : _markup.Attributes.back();
}

float TextLayouter::LineStart(std::size_t first, bool isAfterBreak) const {
  const auto& attributes = AttributesAt(first);
  return attributes.Indent + (isAfterBreak ? attributes.LineIndent : 0);
}

// An indent sets the place in the line instead of adding to it, so x can also go back.
float TextLayouter::After(float x, const Cluster& cluster) const {
  if (cluster.Type == Kind::Indent) return _markup.Items[std::size_t(cluster.FirstItem)].Amount;
  return x + cluster.Advance;
}

/// Where the line's text ends; the spaces behind it do not count.
float TextLayouter::Extent(std::size_t first, std::size_t end, bool isAfterBreak) const {
  // The maximum counts, because an indent may lead back. Text of 50, a space of 5 and text of 40
  // end at 95, whether or not another space follows.
  float x = LineStart(first, isAfterBreak), extent = 0;
  for (auto i = first; i < end; ++i) {
    x = After(x, _clusters[i]);
    if (!_clusters[i].IsSpace) extent = std::max(extent, x);
  }
  return extent;
}

void TextLayouter::MeasureLines() {
  const auto& metrics = _font.GetMetrics();
  float top = 0;
  for (auto& line : _lines) {
    line.Shown = line.End;
    line.Width = Extent(line.First, line.End, line.IsAfterBreak);
    line.Top = top;
    line.Size = 0;
    for (auto i = line.First; i < line.End; ++i) {
      // A break stands at the end of its line and counts only where nothing else has given a size,
      // so its own tags can't make a line of text higher.
      const bool isOnlyBreak = _clusters[i].Type == Kind::Break && line.Size > 0;
      if (!isOnlyBreak) line.Size = std::max(line.Size, AttributesAt(i).Size);
    }
    if (line.First == line.End) line.Size = AttributesAt(line.First).Size;
    line.Height = line.Size * metrics.LineHeight;
    const auto& attributes = AttributesAt(line.First);
    line.Step = attributes.LineHeight.value_or(line.Height) + _style.LineSpacing / 100 * _size;
    top += line.Step;
  }
  const auto shown =
      _style.MaxLines > 0 ? std::min(std::size_t(_style.MaxLines), _lines.size()) : _lines.size();
  // Ends with the last line's height, not its step, as spacing behind it is no content.
  _contentHeight = _lines[shown - 1].Top + _lines[shown - 1].Height;
}

// The line limit holds in every mode, the box's height only where overflow is not wanted. One line
// stays even if it is too high.
void TextLayouter::CutLines() {
  auto count = _lines.size();
  if (_style.MaxLines > 0) count = std::min(count, std::size_t(_style.MaxLines));
  if (_style.Overflow != TextOverflow::Overflow) {
    while (count > 1 && _lines[count - 1].Top + _lines[count - 1].Height > _height + Tolerance) {
      --count;
    }
  }
  const bool isContinued = count < _lines.size();
  if (_style.Overflow == TextOverflow::Ellipsis) {
    // The last line is filled up to its ellipsis, wherever it would have been parted.
    for (auto next = count; next < _lines.size() && !_lines[next - 1].IsLast; ++next) {
      // Takes in the rest of the paragraph: if [0, 5) stays and [5, 9) does not, it becomes [0,
      // 9), and CutLine fills it anew.
      _lines[count - 1].End = _lines[next].End;
    }
  }
  _lines.resize(count);
  _isCut = isContinued;
  if (_style.Overflow == TextOverflow::Overflow) return;
  for (std::size_t i = 0; i < count; ++i) {
    const bool isEnd = isContinued && i + 1 == count;
    if (isEnd || _lines[i].Width > _width + Tolerance) CutLine(_lines[i]);
  }
}

// Shows as many clusters as fit, after setting aside the ellipsis where one is wanted. Its cluster
// goes behind all others, so no line's range shifts, and only line.Ellipsis leads to it.
void TextLayouter::CutLine(Line& line) {
  float room = _width;
  if (_style.Overflow == TextOverflow::Ellipsis) {
    // The ellipsis takes the place and look of what stands before it.
    const auto& attributes = AttributesAt(line.First);
    const auto& face = _font.FaceFor(U'…', false, attributes.Weight, attributes.Italic);
    Cluster ellipsis{.Type = Kind::Character,
                     .FirstItem = 0,
                     .Attributes = int(&attributes - _markup.Attributes.data()),
                     .Face = &face,
                     .FirstGlyph = _glyphs.size()};
    const auto shaped = face.Shape("…");
    _glyphs.insert(_glyphs.end(), shaped->Glyphs.begin(), shaped->Glyphs.end());
    ellipsis.GlyphCount = shaped->Glyphs.size();
    const float natural = shaped->Glyphs.empty() ? 0 : shaped->Glyphs[0].Advance * attributes.Size;
    const float width = _font.IsFixedMetric() ? attributes.Size : natural;
    ellipsis.Shift = (width - natural) / 2;
    Finish(ellipsis, width);
    room -= ellipsis.Advance;
    line.Ellipsis = _clusters.size();
    _clusters.push_back(ellipsis);
  }
  float x = LineStart(line.First, line.IsAfterBreak);
  line.Width = 0;
  line.Shown = line.First;
  // Shown moves on only at visible text, which drops spaces before the ellipsis. In a width of 100
  // with an ellipsis of 15, clusters that end at 40, 80 and 95 leave two, and the line is 95 wide.
  for (auto i = line.First; i < line.End; ++i) {
    const auto& cluster = _clusters[i];
    x = After(x, cluster);
    const bool isText = !cluster.IsSpace && cluster.Advance > 0;
    if (!isText) continue;
    if (x > room + Tolerance) break;
    line.Shown = i + 1;
    line.Width = x;
  }
  if (line.Ellipsis) line.Width += _clusters[*line.Ellipsis].Advance;
  // Keeps Place from stretching a cut line when it is justified.
  line.IsLast = true;
  _isCut = true;
}

float TextLayouter::VerticalShift() const {
  if (!std::isfinite(_height)) return 0;
  const float content = _lines.back().Top + _lines.back().Height;
  switch (_style.Vertical) {
    case VerticalAlignment::Top:
      return 0;
    case VerticalAlignment::Middle:
      return (_height - content) / 2;
    case VerticalAlignment::Bottom:
      return _height - content;
    case VerticalAlignment::Geometry:
      break;
  }
  // Geometry centres the ink instead of the lines: in a box of 100, ink from 20 to 60 moves down
  // by 10 and leaves 30 on both sides.
  float top = std::numeric_limits<float>::infinity(), bottom = -top;
  for (const auto& line : _lines) {
    const float baseline = line.Top + line.Size * _font.GetMetrics().Ascent;
    for (auto i = line.First; i < line.Shown; ++i) {
      const auto& cluster = _clusters[i];
      const auto& attributes = AttributesAt(i);
      for (auto g = cluster.FirstGlyph; g < cluster.FirstGlyph + cluster.GlyphCount; ++g) {
        const auto [above, below] = cluster.Face->InkHeight(_glyphs[g].Id);
        if (above >= below) continue;
        top = std::min(top, baseline - attributes.Raise + above * attributes.Size);
        bottom = std::max(bottom, baseline - attributes.Raise + below * attributes.Size);
      }
    }
  }
  return top < bottom ? (_height - top - bottom) / 2 : (_height - content) / 2;
}

int TextLayouter::OrderOf(const Cluster& cluster) const {
  return _markup.Items[std::size_t(cluster.FirstItem)].Order;
}

// Must be called line by line from the top, because each call settles where the line before it
// ends.
void TextLayouter::Place(TextLayout& layout, const Line& line, int number, float shift) {
  const auto alignment = AttributesAt(line.First).Alignment.value_or(_style.Horizontal);
  // Without a box, lines are aligned with one another.
  const float box = std::isfinite(_width) ? _width : _preferredWidth;
  const float room = box - line.Width;
  float left = 0, stretch = 0;
  if (alignment == HorizontalAlignment::Center) left = room / 2;
  if (alignment == HorizontalAlignment::Right) left = room;

  std::vector<std::size_t> order;
  for (auto i = line.First; i < line.Shown; ++i) order.push_back(i);
  auto textEnd = order.size();
  while (textEnd > 0 && _clusters[order[textEnd - 1]].IsSpace) --textEnd;
  // Justified lines grow at spaces and at wide characters from U+2E80 on, which need no spaces
  // between them, but not behind the last text: 30 pixels and 3 gaps give 10 each.
  const auto isGap = [&](std::size_t k) {
    const auto& cluster = _clusters[order[k]];
    if (k + 1 >= textEnd || cluster.Type != Kind::Character) return false;
    const auto character = _markup.Items[std::size_t(cluster.FirstItem)].Character;
    return cluster.IsSpace || (character >= 0x2E80 && Unicode::IsWide(character));
  };
  if (alignment == HorizontalAlignment::Justified && !line.IsLast && room > 0) {
    int gaps = 0;
    for (std::size_t k = 0; k < textEnd; ++k) gaps += isGap(k);
    if (gaps > 0) stretch = room / float(gaps);
  }
  for (auto begin = order.begin(); begin != order.end();) {
    const auto isTurned = [&](std::size_t i) { return _clusters[i].IsRightToLeft; };
    begin = std::find_if(begin, order.end(), isTurned);
    const auto end = std::find_if_not(begin, order.end(), isTurned);
    // Turns each stretch of right-to-left clusters round, so that x can grow from left to right
    // for all.
    std::reverse(begin, end);
    begin = end;
  }

  const float top = line.Top + shift;
  const float baseline = top + line.Size * _font.GetMetrics().Ascent;
  float x = left + LineStart(line.First, line.IsAfterBreak);
  const float start = x;
  for (std::size_t k = 0; k < order.size(); ++k) {
    const auto& cluster = _clusters[order[k]];
    if (cluster.Type == Kind::Indent) {
      x = left + After(0, cluster);
      continue;
    }
    const float advance = cluster.Advance + (stretch > 0 && isGap(k) ? stretch : 0);
    PlaceCluster(layout, line, cluster, number, {x, top}, baseline, advance);
    x += advance;
  }
  if (line.Ellipsis) {
    const int order = line.Shown > line.First ? OrderOf(_clusters[line.Shown - 1]) : 0;
    PlaceGlyphs(*layout._drawing, _clusters[*line.Ellipsis], {left, top, line.Width, line.Height},
                {x, baseline}, order);
  }

  int first = 0;
  if (number > 0) {
    first = line.First < line.End ? _markup.Items[std::size_t(_clusters[line.First].FirstItem)].Unit
                                  : int(layout._characters.size());
  }
  // Each line is pushed as if it held the rest of the text, and the next one shortens it: from 0
  // with 40, and a next line at 12, it becomes 12. The last keeps the rest, with all that was cut.
  if (number > 0) layout._lines.back().Count = first - layout._lines.back().First;
  // The line's width counts from its left edge, indent included, so the start is taken off.
  const float width = left + line.Width + (stretch > 0 ? room : 0) - start;
  layout._lines.push_back({first, int(layout._characters.size()) - first, start, top,
                           std::max(0.f, width), line.Height, baseline});
  if (width > 0) layout._bounds = layout._bounds.Union({start, top, width, line.Height});
}

void TextLayouter::PlaceCluster(TextLayout& layout, const Line& line, const Cluster& cluster,
                                int number, Vector2 cursor, float baseline, float advance) {
  auto& drawing = *layout._drawing;
  const auto& item = _markup.Items[std::size_t(cluster.FirstItem)];
  const auto& attributes = _markup.Attributes[std::size_t(cluster.Attributes)];
  // A space tag is no character: its unit keeps advance 0, and only x moves on.
  if (cluster.Type == Kind::Space) return;
  auto& character = layout._characters[std::size_t(item.Unit)];
  character.Cursor = cursor;
  character.Advance = advance;
  character.Line = number;
  if (cluster.Type == Kind::Break) return;

  const int order = OrderOf(cluster);
  const float size = attributes.Size;
  // Boxes that touch and look alike become one, so an underline runs through without seams. The
  // merged box keeps the order of its first cluster.
  const auto extend = [&](std::vector<TextLayout::Drawing::Box>& boxes, const Rect& area) {
    const bool isSame = !boxes.empty() && boxes.back().Attributes == cluster.Attributes &&
                        boxes.back().Area.Y == area.Y && boxes.back().Area.Height == area.Height &&
                        std::abs(boxes.back().Area.MaxX() - area.X) < 0.01f;
    if (isSame)
      boxes.back().Area.Width += area.Width;
    else
      boxes.push_back({area, cluster.Attributes, order});
  };
  const auto& metrics = _font.GetMetrics();
  const float weight = std::max(1.f, size / 16), raised = baseline - attributes.Raise;
  if (attributes.Mark) {
    extend(drawing.Marks, {cursor.X, raised - size * metrics.Ascent, advance,
                           size * (metrics.Ascent + metrics.Descent)});
  }
  if (attributes.Underline) extend(drawing.Lines, {cursor.X, raised + size / 9, advance, weight});
  if (attributes.StrikeThrough) {
    extend(drawing.Lines, {cursor.X, raised - size * 0.36f, advance, weight});
  }
  if (cluster.Type == Kind::Picture) {
    const float width = advance - 2 * cluster.Shift;
    drawing.Pictures.push_back({item.Picture,
                                {cursor.X + cluster.Shift, raised - size * 0.88f, width, size},
                                cluster.Attributes,
                                order});
    return;
  }
  PlaceGlyphs(drawing, cluster, {cursor.X, cursor.Y, advance, line.Height}, {cursor.X, raised},
              order);
}

void TextLayouter::PlaceGlyphs(TextLayout::Drawing& drawing, const Cluster& cluster,
                               const Rect& place, Vector2 origin, int order) {
  if (cluster.IsSpace || cluster.GlyphCount == 0) return;
  const auto& attributes = _markup.Attributes[std::size_t(cluster.Attributes)];
  const float size = attributes.Size;
  auto& runs = drawing.Runs;
  // A run takes in clusters while face, attributes and line stay the same. Each rotated cluster
  // needs its own, as a run turns about a single centre.
  const bool isNew = runs.empty() || runs.back().Face != cluster.Face ||
                     runs.back().Attributes != cluster.Attributes ||
                     runs.back().Line.Y != place.Y || attributes.Rotation != 0;
  if (isNew) {
    runs.push_back({cluster.Face, size, cluster.Attributes, place, drawing.Glyphs.size()});
    runs.back().Rotation = attributes.Rotation;
    runs.back().Center = {origin.X + cluster.Advance / 2, origin.Y - size * 0.38f};
  }
  runs.back().Line = runs.back().Line.Union(place);
  for (auto g = cluster.FirstGlyph; g < cluster.FirstGlyph + cluster.GlyphCount; ++g) {
    const auto& glyph = _glyphs[g];
    const Vector2 at = origin + Vector2{cluster.Shift + glyph.X * size, glyph.Y * size};
    drawing.Glyphs.push_back({glyph.Id, at});
    drawing.Orders.push_back(order);
    ++runs.back().Count;
  }
}

/// Tags, and what the box has cut off, stand where the character before them ends.
void TextLayouter::PlaceTags(TextLayout& layout) const {
  auto& characters = layout._characters;
  std::size_t next = 0;
  int number = 0;
  for (const auto& line : layout._lines) {
    Vector2 cursor = {line.X, line.Top};
    for (; next < std::size_t(line.First + line.Count); ++next) {
      auto& character = characters[next];
      // No advance and the default cursor mean that Place left this one out. After a character at
      // 30 with advance 12, such a unit stands at 42.
      const bool isPlaced = character.Advance != 0 || character.Cursor != Vector2();
      if (!isPlaced) character.Cursor = cursor;
      character.Line = number;
      cursor = character.Cursor + Vector2{character.Advance, 0};
    }
    ++number;
  }
}

}  // namespace Zorvan
