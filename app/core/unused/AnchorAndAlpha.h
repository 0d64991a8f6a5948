#pragma once

#include <algorithm>

#include "app/core/util/RectTransformExtensions.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

namespace RectTransformAnchorExtensions {

// Whether all the flags are set.
constexpr bool Contain(RectTransformAnchor set, RectTransformAnchor flags) {
  return (static_cast<int>(set) & static_cast<int>(flags)) == static_cast<int>(flags);
}

}  // namespace RectTransformAnchorExtensions

namespace GraphicExtensions {

// What lies beyond 0 and 1 is cut off.
inline void SetAlpha(Graphic& graphic, float alpha) {
  graphic.SetAlpha(std::clamp(alpha, 0.f, 1.f));
}
inline void SetAlpha(SpriteRenderer& sprite, float alpha) {
  sprite.Tint = sprite.Tint.WithAlpha(std::clamp(alpha, 0.f, 1.f));
}

}  // namespace GraphicExtensions

}  // namespace Zorvan
