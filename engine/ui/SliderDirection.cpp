/*
 * Translates between places from 0 to 1 along a slider and the anchors or screen points that
 * belong to them. SpanOn goes from places to anchors, PlaceOn from a screen point back to a place,
 * and both mirror the backward directions in the same way.
 */
#include "engine/ui/SliderDirection.h"

#include <utility>

namespace Zorvan {

namespace {

bool IsUpright(SliderDirection direction) {
  return direction == SliderDirection::BottomToTop || direction == SliderDirection::TopToBottom;
}

bool IsBackwards(SliderDirection direction) {
  return direction == SliderDirection::RightToLeft || direction == SliderDirection::TopToBottom;
}

}  // namespace

void SpanOn(RectTransform* part, SliderDirection direction, float from, float to) {
  // Mirrors and swaps the ends so that from stays the lower one: 0 to 0.3 becomes 0.7 to 1.
  if (IsBackwards(direction)) from = 1 - std::exchange(to, 1 - from);
  if (IsUpright(direction)) {
    part->SetAnchors({0, from}, {1, to});
  } else {
    part->SetAnchors({from, 0}, {to, 1});
  }
}

std::optional<float> PlaceOn(const RectTransform& track, SliderDirection direction,
                             Vector2 screenPoint) {
  const std::optional<Vector2> point = track.ToLocal(screenPoint);
  const Rect area = track.LocalRect();
  const float length = IsUpright(direction) ? area.Height : area.Width;
  if (!point || length <= 0) return std::nullopt;
  // Not clamped, so points past the ends give less than 0 or more than 1. With X at -100 and a
  // width of 200, a point at 50 gives 0.75, or 0.25 backwards.
  const float place = (IsUpright(direction) ? point->Y - area.Y : point->X - area.X) / length;
  return IsBackwards(direction) ? 1 - place : place;
}

}  // namespace Zorvan
