/*
 * Draws a ring that grows and fades within 0.35 seconds. PlayAsync moves _way from 0 to 1 and asks
 * for a redraw at each step, and Draw derives the radius, opacity and line width from it.
 */
#include "app/ui/global/touch/TapEffect.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"
#include "engine/graphics/Painter.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

constexpr float Size = 132;
constexpr double Seconds = 0.35;

}  // namespace

void TapEffect::OnCreate() {
  RaycastTarget = false;
  Rect()->SetSize({Size, Size});
}

Task<> TapEffect::PlayAsync(CancelToken token) {
  const auto show = [this](float way) {
    _way = way;
    Redraw();
  };
  // An effect that is used again still has the end of its last run in _way.
  show(0);
  return Animate(this, Seconds, show, {.Ease = Ease::OutQuad}).Wait(token);
}

// Two colours, so that it shows on a white sheet and in the night.
void TapEffect::Draw(Painter& painter, const Zorvan::Rect& area) {
  const Vector2 middle = area.Size() / 2;
  // The radius goes from 16 to 60, as 132 / 2 - 22 is 44, while the line thins from 8 to 3, so the
  // ring stays within its square.
  const float radius = 16 + (Size / 2 - 22) * _way, alpha = 1 - _way;
  painter.Circle(middle, radius, Color::White().WithAlpha(0.35f * alpha));
  painter.Arc(middle, radius, 0, 360, Theme::Current().AccentBright.WithAlpha(alpha),
              3 + 5 * alpha);
}

}  // namespace Zorvan
