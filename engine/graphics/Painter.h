#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/graphics/Color.h"
#include "engine/graphics/Rect.h"

namespace Zorvan {

class FontFace;
class Sprite;
class Texture;

/// Corner radii; a plain number rounds all four alike.
struct Corners {
  float TopLeft = 0;
  float TopRight = 0;
  float BottomRight = 0;
  float BottomLeft = 0;

  Corners(float all = 0) : TopLeft(all), TopRight(all), BottomRight(all), BottomLeft(all) {}
  Corners(float topLeft, float topRight, float bottomRight, float bottomLeft)
      : TopLeft(topLeft), TopRight(topRight), BottomRight(bottomRight), BottomLeft(bottomLeft) {}
  bool operator==(const Corners&) const = default;
};

/// How much of a picture shows, for progress displays.
struct ImageFill {
  enum class Direction { None, LeftToRight, RightToLeft, BottomToTop, TopToBottom, Radial };

  Direction Way = Direction::None;
  float Amount = 1;
  /// Radial only: where the turn begins, clockwise from the top, and which way it goes.
  float StartDegrees = 0;
  bool Clockwise = true;
};

enum class SpriteStretch {
  Simple,  ///< the whole picture takes the rectangle's shape
  Sliced,  ///< the border keeps its size, the middle is stretched
  Tiled    ///< the border keeps its size, edges and middle are repeated
};

/// A corner of a free-form triangle. (0, 0) is the texture's lower left, (1, 1) its upper right.
struct Vertex {
  Vector2 Position;
  Color Tint;
  Vector2 Uv;
};

/// A glyph of a font face, at its origin on the baseline.
struct PlacedGlyph {
  std::uint32_t Id = 0;
  Vector2 Position;
};

/// Draws into a picture of its own. Coordinates are pixels from the top left, y down, until the
/// transform changes them. Nothing outside the clip is touched, so one changed rectangle can be
/// drawn anew: Push, Clip, Clear, draw, Pop.
class Painter {
 public:
  Painter(int width, int height);
  ~Painter();
  Painter(const Painter&) = delete;
  Painter& operator=(const Painter&) = delete;

  int Width() const;
  int Height() const;
  /// A new, empty picture; transform, clip and fade start anew.
  void Resize(int width, int height);

  // Transform, clip and fade. Pop takes back what changed since its Push.
  void Push();
  void Pop();
  void Translate(Vector2 by);
  void Scale(Vector2 by);
  /// Counter-clockwise as seen.
  void Rotate(float degrees);
  void Clip(const Rect& rect, const Corners& corners = {});
  /// Multiplies the alpha of everything drawn from here on, piece by piece.
  void Fade(float alpha);
  /// What is drawn between the two fades as one picture: overlapping pieces do not shine through.
  void BeginGroup();
  void EndGroup(float alpha);
  /// False when nothing of the rectangle can show: a cheap test to skip work.
  bool CanShow(const Rect& rect) const;

  // Shapes
  /// Replaces what was there, alpha included.
  void Clear(const Color& color = Color::Clear());
  void Fill(const Rect& rect, const Color& color, const Corners& corners = {});
  void FillGradient(const Rect& rect, const Color& top, const Color& bottom,
                    const Corners& corners = {});
  /// The line lies within the rectangle.
  void Stroke(const Rect& rect, const Color& color, float width, const Corners& corners = {});
  /// A soft shadow of the rectangle; `blur` is how far it fades out beyond the edge.
  void Shadow(const Rect& rect, const Color& color, float blur, const Corners& corners = {});
  void Line(Vector2 from, Vector2 to, const Color& color, float width);
  void Lines(std::span<const Vector2> points, const Color& color, float width, bool closed = false);
  void Polygon(std::span<const Vector2> points, const Color& color);
  void Circle(Vector2 center, float radius, const Color& color);
  /// Clockwise from `startDegrees`, 0 being the top.
  void Arc(Vector2 center, float radius, float startDegrees, float sweepDegrees, const Color& color,
           float width);
  /// Three vertices each; colours run smoothly between them and tint the texture, if any.
  void Triangles(std::span<const Vertex> vertices, const Texture* texture = nullptr);

  // Pictures. A destroyed texture draws nothing.
  void Draw(const Texture& texture, const Rect& rect, const Color& tint = Color::White());
  /// `area`: the part to show, in the texture's pixels from its lower left.
  void Draw(const Texture& texture, const Rect& area, const Rect& rect, const Color& tint);
  void Draw(const Sprite& sprite, const Rect& rect, const Color& tint = Color::White(),
            SpriteStretch stretch = SpriteStretch::Simple, const ImageFill& fill = {});
  /// What another one has drawn, from the top left.
  void Draw(const Painter& other);
  /// One of the built-in line icons, centred in the rectangle; see Icons.h for the names.
  /// An unknown name draws nothing and gives false.
  bool DrawIcon(std::string_view name, const Rect& rect, const Color& color);

  /// Glyphs of one face; texts are drawn with TextLayout::Draw.
  void DrawGlyphs(const FontFace& face, float size, const Color& color,
                  std::span<const PlacedGlyph> glyphs);

  // The picture
  /// Premultiplied 0xAARRGGBB words, top row first, Width() in a row.
  const std::uint32_t* Pixels() const;
  std::shared_ptr<Texture> ToTexture() const;
  /// Throws std::runtime_error when the file cannot be written.
  void SavePng(const std::string& path) const;

 private:
  struct State;
  std::unique_ptr<State> _state;
};

}  // namespace Zorvan
