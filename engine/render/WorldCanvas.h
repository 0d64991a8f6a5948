#pragma once

#include <optional>

#include "engine/math/Ray.h"
#include "engine/render/Renderer.h"
#include "engine/ui/CanvasList.h"

namespace Zorvan {

// Shows its object's rectangle, with all graphics below it, in the world, read from -z. It is
// painted anew when it has changed and is in view. It takes no touches.
//   auto* board = WorldCanvas::Create("board", wall, {800, 450});  // 0.8 × 0.45 m
//   Template::Instantiate<Notice>(board->Owner());
//   WorldCanvas size=800,450   (in a template; scale the object to size it)
class WorldCanvas final : public Renderer {
 public:
  static constexpr float MetresPerUnit = 0.001f;

  WorldCanvas();
  // A new object with such a rectangle, scaled by MetresPerUnit.
  static WorldCanvas* Create(std::string name, SceneObject* parent, Vector2 size);

  RectTransform* Rect() const;
  // Pixels for a unit of the rectangle.
  float Resolution = 1;
  // The point of the rectangle, from its pivot, that a ray meets; none when it misses.
  std::optional<Vector2> PointOf(const Ray& ray) const;

  Bounds WorldBounds() const override;

 private:
  void Record(FrameRecorder& recorder) override;
  Matrix4 Place() const;

  std::vector<CanvasItem> _painted;
  Vector2 _paintedPixels;
};

}  // namespace Zorvan
