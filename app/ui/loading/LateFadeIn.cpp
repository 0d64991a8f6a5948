/*
 * Sets its canvas group's alpha to 0 at each switch-on and, after a delay, fades it up to the
 * alpha found at creation.
 */
#include "app/ui/loading/LateFadeIn.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

constexpr double UnseenSeconds = 0.35;
constexpr double FadeSeconds = 0.2;

}  // namespace

void LateFadeIn::OnCreate() {
  // Kept because OnEnabled overwrites it: a group made with 0.8 comes back to 0.8 and not to 1.
  _fullAlpha = Owner()->GetOrAdd<CanvasGroup>()->Alpha;
}

void LateFadeIn::OnEnabled() {
  CanvasGroup* group = Get<CanvasGroup>();
  group->Alpha = 0;
  _fade =
      Animate(group, 0.f, _fullAlpha, FadeSeconds, [group](float alpha) { group->Alpha = alpha; },
              {.Delay = UnseenSeconds, .Clock = TimeKind::Unscaled});
}

}  // namespace Zorvan
