#pragma once

#include <optional>

#include "engine/ui/RectTransform.h"

namespace Zorvan {

enum class SliderDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

// Stretches a part from one place to another along its parent, both from 0 to 1; across it fills
// the parent.
void SpanOn(RectTransform* part, SliderDirection direction, float from, float to);
// Where along the track a screen point lies; 0 and 1 are its ends.
std::optional<float> PlaceOn(const RectTransform& track, SliderDirection direction,
                             Vector2 screenPoint);

}  // namespace Zorvan
