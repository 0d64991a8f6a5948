/*
 * Turns wheel, pinch and a single finger into scale and position of the map's content. Each change
 * of position ends in MoveTo, whose limits depend on the present scale, so the scale has to be set
 * first. Scale and position are not stored here but read back from the content.
 */
#include "app/world/maps/MapZoom.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"

namespace Zorvan {

namespace {
Vector2 Within(Vector2 value, float most) {
  return {std::clamp(value.X, -most, most), std::clamp(value.Y, -most, most)};
}
}  // namespace

void MapZoom::SetScale(float scale) {
  scale = std::clamp(scale, MAP_MIN_SIZE, MAP_MAX_SIZE);
  _content->Owner()->SetLocalScale({scale, scale, 1});
  // A smaller scale allows less shift, so the old position has to be clamped again.
  MoveTo(_content->AnchoredPosition());
}

void MapZoom::SetMaxMove(float maxMove) {
  if (maxMove == _maxMove) return;
  // Keeps the position in proportion: when the limit goes from 750 to 500, a shift of 300 becomes
  // 200. The new limit is stored before MoveTo reads it.
  const float ratio = maxMove / std::exchange(_maxMove, maxMove);
  MoveTo(_content->AnchoredPosition() * ratio);
}

void MapZoom::MoveTo(Vector2 position) {
  // The room grows with the scale: at 1.75 the share is 0.75 / 1.5 = 0.5, so a limit of 750 allows
  // 375 to each side.
  const float share = (Scale() - MAP_MIN_SIZE) / (MAP_MAX_SIZE - MAP_MIN_SIZE);
  _content->SetAnchoredPosition(Within(position, _maxMove * share));
}

void MapZoom::FollowInput() {
  const Input& input = Input::Current();
  if (const float wheel = input.Scroll().Y; wheel != 0)
    ZoomAround(input.PointerPosition(), std::clamp(wheel, -1.f, 1.f) * TOUCH_MOVED_SCALE);
  const std::vector<Touch>& touches = input.Touches();
  if (touches.size() >= 2) return Pinch(touches[0], touches[1]);
  if (touches.size() == 1) Pan(touches[0]);
}

void MapZoom::ZoomAround(Vector2 point, float step) {
  // If the point cannot be converted, the zoom is around the content's middle.
  const Vector2 below = _content->ToLocal(point).value_or(Vector2());
  const Vector2 position = _content->AnchoredPosition();
  const float before = Scale();
  SetScale(before + step);
  // A point 100 right of the middle would drift 50 further right when the scale goes from 1 to
  // 1.5, so the content moves by 100 * (1 - 1.5) = -50. Scale is read again because SetScale may
  // have clamped the step, and at a limit nothing shifts.
  MoveTo(position + below * (before - Scale()));
}

void MapZoom::Pinch(const Touch& first, const Touch& second) {
  const float distance = (first.Position - second.Position).Length();
  // A new pinch starts from its own distance and not from where the last one ended.
  if (second.Phase == TouchPhase::Began) _distance = distance;
  if (first.Phase != TouchPhase::Moved || second.Phase != TouchPhase::Moved) return;
  // An unchanged distance counts as closing.
  const bool isSpreading = distance > std::exchange(_distance, distance);
  SetScale(Scale() + (isSpreading ? TOUCH_MOVED_SCALE : -TOUCH_MOVED_SCALE));
}

// Like a stick: while the finger moves, the map runs to the side on which it is.
void MapZoom::Pan(const Touch& finger) {
  if (finger.Phase != TouchPhase::Moved) return;
  // A finger 40 right of its start shifts the map by 15 in this frame, one 6 right of it by 6.
  MoveTo(_content->AnchoredPosition() +
         Within(finger.Position - finger.StartPosition, MOVE_SPEED_MAX));
}

}  // namespace Zorvan
