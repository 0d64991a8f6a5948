/*
 * Slides a window between its resting place and a spot outside, on unscaled time. Opening and
 * closing share SlideAsync and differ only in the side and the direction.
 */
#include "app/ui/panels/SlideInWindowPanel.h"

#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

Task<> SlideInWindowPanel::DoOpen(CancelToken token) {
  return SlideAsync(EntryPoint, true, token);
}

Task<> SlideInWindowPanel::DoClose(CancelToken token) {
  return SlideAsync(ExitPoint, false, token);
}

Task<> SlideInWindowPanel::SlideAsync(OuterPointType side, bool comesIn, CancelToken token) {
  // The distance is the panel's own size, not the window's: 800 wide, it comes in from the right
  // starting at {800, 0}.
  const Vector2 size = RectTransform::Of(Owner())->Size();
  Vector2 outside;
  switch (side) {
    case OuterPointType::Up:
      outside = {0, size.Y};
      break;
    case OuterPointType::Down:
      outside = {0, -size.Y};
      break;
    case OuterPointType::Left:
      outside = {-size.X, 0};
      break;
    case OuterPointType::Right:
      outside = {size.X, 0};
      break;
  }
  const Vector2 from = comesIn ? outside : Vector2();
  const Vector2 to = comesIn ? Vector2() : outside;
  RectTransform* window = Window();
  window->SetAnchoredPosition(from);
  const auto move = [window, from, to, curve = EasingCurve](float way) {
    // The end is set outright, so a curve that doesn't finish at 1 still lands on the target.
    window->SetAnchoredPosition(way == 1 ? to : Vector2::Lerp(from, to, curve(way)));
  };
  // Linear here, since the curve already shapes the motion.
  co_await Animate(this, Duration, move, {.Ease = Ease::Linear, .Clock = TimeKind::Unscaled})
      .Wait(token);
  co_await NextFrame(token);
}

}  // namespace Zorvan
