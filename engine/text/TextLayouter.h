#pragma once

#include <memory>
#include <vector>

#include "engine/graphics/Painter.h"
#include "engine/text/FontFace.h"
#include "engine/text/Markup.h"
#include "engine/text/TextLayout.h"

namespace Zorvan {

/// What a layout draws, in the box's coordinates. `Order` counts the characters that a reader sees.
struct TextLayout::Drawing {
  /// Glyphs of one line that share face, size and colour.
  struct Run {
    const FontFace* Face;
    float Size;
    int Attributes;
    Rect Line;
    std::size_t First;
    std::size_t Count = 0;
    float Rotation = 0;
    Vector2 Center = {};
  };
  struct Box {
    Rect Area;
    int Attributes;
    int Order;
  };
  struct Picture {
    std::shared_ptr<const Sprite> Image;
    Rect Area;
    int Attributes;
    int Order;
  };

  std::vector<TextAttributes> Attributes;
  std::vector<MarkupLink> Links;
  std::vector<Run> Runs;
  std::vector<PlacedGlyph> Glyphs;
  std::vector<int> Orders;  // one for each glyph
  std::vector<Box> Marks;
  std::vector<Box> Lines;  // under and through the text
  std::vector<Picture> Pictures;
};

/// Makes a layout for one font size: measures the characters, breaks lines, places everything.
class TextLayouter {
 public:
  TextLayouter(const TextStyle& style, float width, float height);

  /// Whether the text fits the box at this size without cutting words.
  bool Fits(std::string_view text, float size);
  void Fill(TextLayout& layout, float size);

 private:
  /// Characters that are drawn as one and never parted.
  struct Cluster {
    MarkupItem::Kind Type;
    int FirstItem;
    int ItemCount = 1;
    int Attributes;
    const FontFace* Face = nullptr;
    std::size_t FirstGlyph = 0;
    std::size_t GlyphCount = 0;
    float Advance = 0;
    float Shift = 0;  // of the drawing within the advance
    bool IsSpace = false;
    bool IsRightToLeft = false;
    bool CanBreakBefore = false;
    bool CanCutBefore = false;  // where the rest of a word longer than the line may begin
  };
  struct Line {
    std::size_t First;
    std::size_t End;
    bool IsAfterBreak;  // begins a paragraph
    bool IsLast;        // ends one
    float Width = 0;
    float Top = 0;
    float Size = 0;  // of its largest character
    float Height = 0;
    float Step = 0;                            // to the next line
    std::size_t Shown = 0;                     // end of what is shown, at most End
    std::optional<std::size_t> Ellipsis = {};  // a cluster behind the text's own
  };

  void Measure(std::string_view text, float size);
  std::size_t ShapeRun(std::size_t first);
  void AddClusters(const ShapedText& shaped, const FontFace& face,
                   const std::vector<std::uint32_t>& starts, int firstItem);
  void Finish(Cluster& cluster, float natural) const;
  void BreakLines();
  void BreakParagraph(std::size_t first, std::size_t end);
  bool Wrap(std::size_t first, std::size_t end, float width);
  void Refine(std::size_t first, std::size_t end, std::size_t firstLine);
  std::size_t LinesLeft() const;
  using BreakRule = std::vector<std::size_t> (*)(std::string_view text);
  void FindBreaks(std::size_t first, std::size_t end, BreakRule rule);
  float LineStart(std::size_t first, bool isAfterBreak) const;
  float After(float x, const Cluster& cluster) const;
  float Extent(std::size_t first, std::size_t end, bool isAfterBreak) const;
  void MeasureLines();
  void CutLines();
  void CutLine(Line& line);
  float VerticalShift() const;
  const TextAttributes& AttributesAt(std::size_t cluster) const;
  int OrderOf(const Cluster& cluster) const;

  void Place(TextLayout& layout, const Line& line, int number, float shift);
  void PlaceCluster(TextLayout& layout, const Line& line, const Cluster& cluster, int number,
                    Vector2 cursor, float baseline, float advance);
  void PlaceGlyphs(TextLayout::Drawing& drawing, const Cluster& cluster, const Rect& line,
                   Vector2 origin, int order);
  void PlaceTags(TextLayout& layout) const;

  const TextStyle& _style;
  const Font& _font;
  float _width;
  float _height;
  float _size = 0;
  Markup _markup;
  std::vector<Cluster> _clusters;
  std::vector<ShapedGlyph> _glyphs;
  std::vector<Line> _lines;
  float _preferredWidth = 0;
  float _contentHeight = 0;
  bool _isWordBroken = false;
  // Words were parted for want of further lines, and how many of those there are.
  bool _needsLines = false;
  std::size_t _linesLeft = 0;
  bool _isCut = false;
};

}  // namespace Zorvan
