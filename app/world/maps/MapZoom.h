#pragma once

#include "engine/core/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

struct Touch;

// Scales and shifts the content of the full map under fingers and the wheel.
class MapZoom {
 public:
  static constexpr float MAP_MAX_SIZE = 2.5f;
  static constexpr float MAP_MIN_SIZE = 1;
  // For each frame of a pinch.
  static constexpr float TOUCH_MOVED_SCALE = 0.5f;
  // Units a frame.
  static constexpr float MOVE_SPEED_MAX = 15;

  // At the largest scale the content moves so far to each side; at the smallest not at all.
  MapZoom(RectTransform* content, float maxMove) : _content(content), _maxMove(maxMove) {}

  float Scale() const { return _content->Owner()->LocalScale().X; }
  void SetScale(float scale);
  // For a content of another size; its middle stays where it is.
  void SetMaxMove(float maxMove);
  // In every frame.
  void FollowInput();

 private:
  // What lies below the point stays there, as far as the map's edges let it.
  void ZoomAround(Vector2 point, float step);
  void Pinch(const Touch& first, const Touch& second);
  void Pan(const Touch& finger);
  void MoveTo(Vector2 position);

  Ref<RectTransform> _content;
  float _maxMove;
  float _distance = 0;
};

}  // namespace Zorvan
