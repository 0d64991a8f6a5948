/*
 * Draws the disc as triangles between the middle and the rim, one for each segment, and colours
 * the rim by the share to be shown. Changing the share or the number of segments asks for a
 * redraw.
 */
#include "app/ui/unused/CircleImage.h"

#include <cmath>
#include <numbers>
#include <vector>

#include "engine/graphics/Sprite.h"

namespace Zorvan {

namespace {
constexpr Color Rest{60 / 255.f, 60 / 255.f, 60 / 255.f};
}

void CircleImage::SetShowPercent(float part) {
  _showPercent = part;
  Redraw();
}

void CircleImage::SetSegments(int segments) {
  _segments = segments;
  Redraw();
}

void CircleImage::Draw(Painter& painter, const Zorvan::Rect& area) {
  const Texture* texture = GetSprite() ? GetSprite()->Texture().get() : nullptr;
  const Zorvan::Rect part = GetSprite() ? GetSprite()->Area() : Zorvan::Rect();
  // `way` runs from -1 to 1 across the disc, y up.
  const auto vertex = [&](Vector2 way, const Color& color) {
    const float radius = area.Width / 2;
    Vertex vertex{area.Center() + Vector2{way.X, -way.Y} * radius, color, {}};
    if (texture) {
      // Maps -1 to 1 onto the sprite's part of the texture, then divides by the texture's size to
      // get coordinates from 0 to 1.
      vertex.Uv = {
          (part.X + part.Width * (way.X + 1) / 2) / static_cast<float>(texture->Width()),
          (part.Y + part.Height * (way.Y + 1) / 2) / static_cast<float>(texture->Height())};
    }
    return vertex;
  };

  // Rounds down: 0.58 of 10 segments shows 5.
  const int shown = static_cast<int>(_showPercent * static_cast<float>(_segments));
  const auto rim = [&](int i) {
    const float angle =
        2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(_segments);
    // With 50 of 100 shown, points 0 to 49 are coloured and segment 49 fades towards point 50. A
    // full disc needs its own test, because its closing point 100 is not below 100.
    const bool isShown = i < shown || shown == _segments;
    return vertex({std::cos(angle), std::sin(angle)}, isShown ? ShownColor() : Rest);
  };
  // The middle goes from black at 0 to white at 1.
  const Vertex middle = vertex({}, Color(_showPercent, _showPercent, _showPercent));
  std::vector<Vertex> fan;
  for (int i = 0; i < _segments; ++i) fan.insert(fan.end(), {rim(i), middle, rim(i + 1)});
  painter.Triangles(fan, texture);
}

}  // namespace Zorvan
