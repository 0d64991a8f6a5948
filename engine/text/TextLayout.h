#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Color.h"
#include "engine/graphics/Rect.h"
#include "engine/text/TextStyle.h"

namespace Zorvan {

class Painter;

/// A text broken into lines and placed in a box. Coordinates are the box's: from its top left
/// corner, y down. Positions in the text count UTF-16 units, tags included.
///
/// Tags: color, alpha, size, b, i, u, s, font-weight, mark, link, sprite, indent, line-indent,
/// line-height, cspace, mspace, space, voffset, rotate, align, br, noparse. What is no known tag is
/// shown as written; closing tags without an opening one are left out.
class TextLayout {
 public:
  static constexpr float Unbounded = std::numeric_limits<float>::infinity();

  /// One UTF-16 unit of the text. Tags, line breaks, what the box has cut off and all but the first
  /// unit of what is drawn as one have the advance 0. A picture stands at its tag's first unit.
  struct Character {
    Vector2 Cursor;     ///< where it begins, at the top of its line
    float Advance = 0;  ///< its width
    int Line = 0;
    std::uint32_t Byte = 0;  ///< where it begins in the UTF-8 text
    bool IsTag = false;
  };

  struct Line {
    int First = 0;  ///< its first character
    int Count = 0;  ///< with tags and the line break
    float X = 0;
    float Top = 0;
    float Width = 0;  ///< without the spaces at its end
    float Height = 0;
    float Baseline = 0;  ///< from the box's top
  };

  TextLayout();
  TextLayout(std::string text, const TextStyle& style, float width = Unbounded,
             float height = Unbounded);
  TextLayout(TextLayout&&) noexcept;
  TextLayout& operator=(TextLayout&&) noexcept;
  ~TextLayout();

  /// Width and height that the text wants when its lines may be `width` wide.
  static Vector2 Measure(std::string_view text, const TextStyle& style, float width = Unbounded);
  /// The text as a reader sees it, without tags.
  static std::string PlainText(std::string_view text);

  const std::string& Text() const { return _text; }
  /// The size in use: another than the style's when that asks for automatic size.
  float FontSize() const { return _fontSize; }
  /// The width of the widest line, if none were wrapped; the height as it is wrapped.
  float PreferredWidth() const { return _preferredWidth; }
  float PreferredHeight() const { return _preferredHeight; }
  /// What the lines really cover, also beyond the box.
  const Rect& Bounds() const { return _bounds; }
  /// True when the box or the line limit cut the text.
  bool IsCut() const { return _isCut; }

  const std::vector<Line>& Lines() const { return _lines; }
  /// One entry for each UTF-16 unit of the text.
  const std::vector<Character>& Characters() const { return _characters; }

  /// The rectangles, one a line, that characters `first` to `first + count` cover.
  std::vector<Rect> Areas(int first, int count) const;
  /// The id of the link under the point, or none.
  const std::string* LinkAt(Vector2 point) const;

  // Editing: a caret stands before a character, or at Characters().size() behind the last one.
  /// A caret's place, with width 0 and the line's height.
  Rect CaretAt(int character) const;
  int CaretNear(Vector2 point) const;
  /// Between UTF-16 positions and places in the UTF-8 text.
  std::size_t ByteOf(int character) const;
  int CharacterOf(std::size_t byte) const;

  /// `topLeft` is the box's corner. `color` is the text's own; tags overrule it, except that its
  /// alpha fades everything. Shows at most `visible` characters, tags not counted.
  void Draw(Painter& painter, Vector2 topLeft, const Color& color,
            int visible = TextStyle::All) const;

 private:
  friend class TextLayouter;
  struct Drawing;  // glyph runs, pictures, lines and marks

  std::string _text;
  float _fontSize = 0;
  float _preferredWidth = 0;
  float _preferredHeight = 0;
  Rect _bounds;
  bool _isCut = false;
  std::vector<Line> _lines;
  std::vector<Character> _characters;
  std::unique_ptr<Drawing> _drawing;
};

}  // namespace Zorvan
