#pragma once

#include <cstdint>
#include <utility>

#include "engine/core/Task.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class RectTransform;

// Where a rectangle holds on to its parent: one of each direction, combined.
enum class RectTransformAnchor : std::int32_t {
  None = 0,
  Left = 1,
  Center = 2,
  Right = 4,
  HorizontalStretch = 8,
  Bottom = 16,
  Middle = 32,
  Top = 64,
  VerticalStretch = 128,

  BottomLeft = Bottom | Left,
  BottomCenter = Bottom | Center,
  BottomRight = Bottom | Right,
  HorizontalStretchBottom = HorizontalStretch | Bottom,
  MiddleLeft = Middle | Left,
  MiddleCenter = Middle | Center,
  MiddleRight = Middle | Right,
  HorizontalStretchMiddle = HorizontalStretch | Middle,
  TopLeft = Top | Left,
  TopCenter = Top | Center,
  TopRight = Top | Right,
  HorizontalStretchTop = HorizontalStretch | Top,
  VerticalStretchLeft = VerticalStretch | Left,
  VerticalStretchCenter = VerticalStretch | Center,
  VerticalStretchRight = VerticalStretch | Right,
  StretchAll = HorizontalStretch | VerticalStretch
};

constexpr RectTransformAnchor operator|(RectTransformAnchor a, RectTransformAnchor b) {
  return static_cast<RectTransformAnchor>(static_cast<int>(a) | static_cast<int>(b));
}

namespace RectTransformAnchorExtensions {

// The anchors' smallest and largest corner. A direction without a choice is the middle.
std::pair<Vector2, Vector2> ToAnchorVector(RectTransformAnchor anchor);
// None in a direction whose anchors are no such choice.
RectTransformAnchor FromAnchorVector(const RectTransform& rect);

}  // namespace RectTransformAnchorExtensions

namespace RectTransformExtensions {

// Pivot, anchored position and size delta stay.
void SetAnchor(RectTransform& rect, RectTransformAnchor anchor);

}  // namespace RectTransformExtensions

namespace RectTransformUtils {

// Until the rectangle has been laid out and has a size.
Task<> WaitForDimensionPreparedAsync(Ref<RectTransform> rect, CancelToken token = {});

}  // namespace RectTransformUtils

}  // namespace Zorvan
