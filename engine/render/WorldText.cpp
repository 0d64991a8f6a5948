/*
 * Lays a text out at a fixed size in pixels, paints it white into a texture and shows that on a
 * quad scaled to the object's units. Measure compares the present content with what it measured
 * last, so the public fields may change at any time without a call. Size, the bounds and recording
 * all go through it.
 */
#include "engine/render/WorldText.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Painter.h"
#include "engine/render/frame/FrameRecorder.h"
#include "engine/text/TextLayout.h"

namespace Zorvan {

namespace {

// Letters are painted this high, with room around them for their glow.
constexpr float PaintedSize = 64;
constexpr float TextMargin = 20;
constexpr float LongestSideOfText = 2048;

}  // namespace

WorldText::WorldText() {
  SetMaterial(Material::Create("Text", "text"));
}

TextStyle WorldText::Style() const {
  return {.Size = PaintedSize, .Weight = Weight, .Horizontal = Alignment, .RichText = RichText};
}

void WorldText::Measure() const {
  // From the object's units to painted pixels: a width of 2 at a FontSize of 0.25 is 2 / 0.25 * 64
  // = 512.
  const float width =
      MaxWidth > 0 && FontSize > 0 ? MaxWidth / FontSize * PaintedSize : TextLayout::Unbounded;
  Content wanted{_text, width, Weight, Alignment, RichText};
  if (wanted == _measured) return;
  _measured = std::move(wanted);
  const Vector2 size = TextLayout::Measure(_text, Style(), width);
  // Record lays the text out again within this width, so the spare pixel keeps a line that just
  // fits from wrapping.
  _pixels = {std::ceil(std::min(size.X + 1, width)), std::ceil(size.Y)};
  _isPainted = false;
}

Vector2 WorldText::Size() const {
  Measure();
  return _pixels * (FontSize / PaintedSize);
}

Matrix4 WorldText::Place() const {
  // Size leaves the margin out, but the quad must include it, as the texture does.
  const Vector2 size = Size() + Vector2{2, 2} * (TextMargin * FontSize / PaintedSize);
  return Owner()->LocalToWorld() * Matrix4::Scale({size.X, size.Y, 1});
}

Bounds WorldText::WorldBounds() const {
  return Mesh::Quad()->LocalBounds().Transformed(Place());
}

void WorldText::Record(FrameRecorder& recorder) {
  if (_text.empty()) return;
  const Matrix4 place = Place();
  // Place has to run before this: through Measure it renews _pixels and clears _isPainted when the
  // content has changed.
  if (!std::exchange(_isPainted, true)) {
    const Vector2 padded = _pixels + Vector2{2, 2} * TextMargin;
    const float scale = std::min(1.f, LongestSideOfText / std::max(padded.X, padded.Y));
    const Vector2 size = _share.Fit(padded * scale);
    Painter painter(static_cast<int>(std::ceil(size.X)), static_cast<int>(std::ceil(size.Y)));
    painter.Scale({size.X / padded.X, size.Y / padded.Y});
    TextLayout(_text, Style(), _pixels.X).Draw(painter, {TextMargin, TextMargin}, Color::White());
    Properties().SetTexture("_MainTex", painter.ToTexture());
  }
  recorder.AddMesh(Mesh::Quad(), place);
}

}  // namespace Zorvan
