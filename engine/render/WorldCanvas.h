#pragma once

#include <optional>

#include "engine/math/Ray.h"
#include "engine/render/Renderer.h"
#include "engine/render/frame/PaintedRect.h"

namespace Zorvan {

// Shows its object's rectangle, with all graphics below it, in the world, read from -z. It is
// painted anew when it has changed and is in view.
//   auto* board = WorldCanvas::Create("board", wall, {800, 450});  // 0.8 × 0.45 m
//   Template::Instantiate<Notice>(board->Owner());
//   board->Loosen(*tail);   // a part that moves, such as the tail of a balloon
//   WorldCanvas size=800,450 touches=true   (in a template; scale the object to size it)
class WorldCanvas final : public Renderer {
 public:
  static constexpr float MetresPerUnit = 0.001f;

  struct Hit {
    RectTransform* Rect;
    Vector2 Point;
    float Distance;
  };

  WorldCanvas();
  // A new object with such a rectangle, scaled by MetresPerUnit.
  static WorldCanvas* Create(std::string name, SceneObject* parent, Vector2 size);

  RectTransform* Rect() const;
  // Gives a part that is pinned to a point a picture of its own, over this one: from now on it can
  // be moved without painting anything anew.
  void Loosen(RectTransform& part);
  // Pixels for a unit of the rectangle.
  float Resolution = 1;
  // Its controls answer to touches from the front, where nothing on the screen takes them first
  // and no solid collider of these layers is in between.
  bool TakesTouches = false;
  int BlockingMask = -1;

  // Those that take a touch there, as the main camera sees them; the nearest first.
  static std::vector<Hit> TouchedAt(Vector2 screenPoint);
  // Where a ray meets the plane of an object's x and y, in that object's space.
  static std::optional<Vector2> PointInPlaneOf(const SceneObject& object, const Ray& ray);
  // The point of the rectangle, from its pivot, that a ray meets; none when it misses.
  std::optional<Vector2> PointOf(const Ray& ray) const;

  Bounds WorldBounds() const override;

 private:
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override;
  std::optional<Hit> TouchedBy(const Ray& ray) const;
  void Record(FrameRecorder& recorder) override;
  Matrix4 Place() const;

  PaintedRect _painted;
  // What it lies on, as a loose part.
  Ref<WorldCanvas> _ground;
};

}  // namespace Zorvan
