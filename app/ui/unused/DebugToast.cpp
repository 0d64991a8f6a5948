/*
 * Runs the rise beside a chain of fade in, hold and fade out, then destroys the toast's object.
 */
#include "app/ui/unused/DebugToast.h"

#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

constexpr double FadeSeconds = 0.3;
constexpr double HoldSeconds = 3;
constexpr float Rise = 20;

}  // namespace

Task<> DebugToast::AnimateAsync(float maxAlpha) {
  const Ref<RectTransform> rect = RectTransform::Of(Owner());
  const auto fade = [group = Ref(Owner()->GetOrAdd<CanvasGroup>())](float alpha) {
    group->Alpha = alpha;
  };
  fade(0);
  const Vector2 start = rect->AnchoredPosition();
  // Not awaited, so it overlaps the fades: the rise takes 3 seconds, while the fade out begins
  // after about 3.3 and ends at about 3.6.
  Animate(this, start, start + Vector2{0, Rise}, HoldSeconds,
          [rect](Vector2 place) { rect->SetAnchoredPosition(place); });

  co_await Animate(this, 0.f, maxAlpha, FadeSeconds, fade).Wait();
  co_await Delay(HoldSeconds, LifeToken());
  co_await Animate(this, maxAlpha, 0.f, FadeSeconds, fade).Wait();
  Destroy(Owner());
}

}  // namespace Zorvan
