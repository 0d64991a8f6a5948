/*
 * Holds a finished layout and answers from it. The constructor hands the text to a TextLayouter,
 * which fills the lines, characters and drawing; areas, link hits, carets and Draw then only read
 * these. Carets, links and byte places all meet in the index of a UTF-16 unit. Nothing is laid out
 * again later, so a new text, style or box needs a new layout.
 */
#include "engine/text/TextLayout.h"

#include "engine/graphics/Painter.h"
#include "engine/graphics/Sprite.h"
#include "engine/text/TextLayouter.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

/// The largest size at which the text fits, to half a pixel.
float FittingSize(TextLayouter& layouter, std::string_view text, const TextStyle& style) {
  const float largest = style.MaxSize > 0 ? style.MaxSize : style.Size;
  if (layouter.Fits(text, largest)) return largest;
  // Steps of half a pixel above MinSize: from 10 to 20 there are 20, and the first probe, step 10,
  // tries 15. A largest size below MinSize leaves step 0 alone.
  int low = 0, high = std::max(0, int((largest - style.MinSize) * 2));
  while (low < high) {
    // Rounded up, or with low 4 and high 5 the middle would stay 4 for ever once that size fits.
    const int middle = (low + high + 1) / 2;
    if (layouter.Fits(text, style.MinSize + float(middle) / 2))
      low = middle;
    else
      high = middle - 1;
  }
  // Step 0 is never probed: a text too big even for MinSize gets that size, unless the largest is
  // smaller.
  return std::min(largest, style.MinSize + float(low) / 2);
}

}  // namespace

// Even an empty text gets a line and a drawing, which CaretAt and Draw rely on.
TextLayout::TextLayout() : TextLayout(std::string(), TextStyle()) {}
// Defaulted here because the unique_ptr needs the whole Drawing to delete it. A moved-from layout
// has none, so LinkAt and Draw must not be called on it.
TextLayout::TextLayout(TextLayout&&) noexcept = default;
TextLayout& TextLayout::operator=(TextLayout&&) noexcept = default;
TextLayout::~TextLayout() = default;

TextLayout::TextLayout(std::string text, const TextStyle& style, float width, float height)
    : _text(std::move(text)) {
  TextLayouter layouter(style, width, height);
  layouter.Fill(*this, style.AutoSize ? FittingSize(layouter, _text, style) : style.Size);
}

Vector2 TextLayout::Measure(std::string_view text, const TextStyle& style, float width) {
  const TextLayout layout(std::string(text), style, width);
  return {layout.Bounds().Width, layout.PreferredHeight()};
}

std::string TextLayout::PlainText(std::string_view text) {
  std::string plain;
  const auto markup = Markup::Read(text, {}, 1, 1);
  for (const auto& item : markup.Items) {
    if (item.Type == MarkupItem::Kind::Break) plain += '\n';
    if (item.Type == MarkupItem::Kind::Character) Utf8::Append(plain, item.Character);
  }
  return plain;
}

std::vector<Rect> TextLayout::Areas(int first, int count) const {
  std::vector<Rect> areas;
  // Added in 64 bits, so that a huge count can't overflow. A negative first shortens the range: -2
  // and 5 give characters 0 to 2.
  const int end = int(std::min<std::int64_t>(std::int64_t(first) + count, _characters.size()));
  int line = -1;
  for (int i = std::max(0, first); i < end; ++i) {
    const auto& character = _characters[std::size_t(i)];
    if (character.Advance <= 0) continue;
    const Rect area = {character.Cursor.X, character.Cursor.Y, character.Advance,
                       _lines[std::size_t(character.Line)].Height};
    // The union also joins right-to-left characters, whose places run backwards.
    if (character.Line == line)
      areas.back() = areas.back().Union(area);
    else
      areas.push_back(area);
    line = character.Line;
  }
  return areas;
}

const std::string* TextLayout::LinkAt(Vector2 point) const {
  for (const auto& link : _drawing->Links) {
    for (const auto& area : Areas(link.First, link.Count)) {
      if (area.Contains(point)) return &link.Id;
    }
  }
  return nullptr;
}

Rect TextLayout::CaretAt(int character) const {
  const auto at = std::size_t(std::max(0, character));
  if (at < _characters.size()) {
    const auto& [cursor, advance, line, byte, isTag] = _characters[at];
    return {cursor.X, cursor.Y, 0, _lines[std::size_t(line)].Height};
  }
  // Behind a final line break the last line has no characters, and the caret stands at its start.
  const auto& line = _lines.back();
  const bool isEmpty = line.Count == 0;
  const float x = isEmpty ? line.X : _characters.back().Cursor.X + _characters.back().Advance;
  return {x, line.Top, 0, line.Height};
}

int TextLayout::CaretNear(Vector2 point) const {
  std::size_t number = 0;
  while (number + 1 < _lines.size() && point.Y >= _lines[number + 1].Top) ++number;
  const auto& line = _lines[number];
  const bool isLast = number + 1 == _lines.size();
  // The end of a line that goes on is the next line's beginning: stay before its last character.
  int nearest =
      isLast ? line.First + line.Count : std::max(line.First, line.First + line.Count - 1);
  float distance = std::abs(CaretAt(nearest).X - point.X);
  for (int i = line.First; i < line.First + line.Count; ++i) {
    const auto& character = _characters[std::size_t(i)];
    const float here = std::abs(character.Cursor.X - point.X);
    if (character.Advance <= 0 || here >= distance) continue;
    nearest = i;
    distance = here;
  }
  return nearest;
}

std::size_t TextLayout::ByteOf(int character) const {
  const auto at = std::size_t(std::max(0, character));
  return at < _characters.size() ? _characters[at].Byte : _text.size();
}

// Needs ascending Byte values. A byte within a character leads to the next unit that starts behind
// it, one beyond the text to the count.
int TextLayout::CharacterOf(std::size_t byte) const {
  return int(std::ranges::lower_bound(_characters, byte, {}, &Character::Byte) -
             _characters.begin());
}

// Marks go first to lie behind the glyphs, strike-through and underlines last to lie over them.
void TextLayout::Draw(Painter& painter, Vector2 topLeft, const Color& color, int visible) const {
  const auto& drawing = *_drawing;
  const auto colorOf = [&](int index) {
    const auto& attributes = drawing.Attributes[std::size_t(index)];
    // The text's alpha is taken out first, as the next line multiplies it in: 0.5 with a tag's 0.5
    // gives 0.25.
    Color own = attributes.Color ? *attributes.Color : color.WithAlpha(1);
    own.A *= color.A * attributes.Alpha;
    return own;
  };
  painter.Push();
  painter.Translate(topLeft);
  for (const auto& mark : drawing.Marks) {
    if (mark.Order >= visible) continue;
    const auto& wanted = *drawing.Attributes[std::size_t(mark.Attributes)].Mark;
    painter.Fill(mark.Area, wanted.WithAlpha(wanted.A * color.A));
  }
  std::vector<PlacedGlyph> shown;
  for (const auto& run : drawing.Runs) {
    // Letters reach beyond their line: accents, slanted and raised ones.
    if (!painter.CanShow(run.Line.Grown(run.Size))) continue;
    std::span glyphs(&drawing.Glyphs[run.First], run.Count);
    if (visible != TextStyle::All) {
      shown.clear();
      for (std::size_t i = 0; i < run.Count; ++i) {
        if (drawing.Orders[run.First + i] < visible) shown.push_back(glyphs[i]);
      }
      glyphs = shown;
    }
    if (run.Rotation == 0) {
      painter.DrawGlyphs(*run.Face, run.Size, colorOf(run.Attributes), glyphs);
      continue;
    }
    // Turns about Center; PlaceGlyphs gives rotated clusters runs of their own for this.
    painter.Push();
    painter.Translate(run.Center);
    painter.Rotate(run.Rotation);
    painter.Translate(-run.Center);
    painter.DrawGlyphs(*run.Face, run.Size, colorOf(run.Attributes), glyphs);
    painter.Pop();
  }
  for (const auto& picture : drawing.Pictures) {
    if (picture.Order >= visible) continue;
    painter.Draw(*picture.Image, picture.Area,
                 Color::White().WithAlpha(colorOf(picture.Attributes).A));
  }
  for (const auto& line : drawing.Lines) {
    if (line.Order < visible) painter.Fill(line.Area, colorOf(line.Attributes));
  }
  painter.Pop();
}

}  // namespace Zorvan
