/*
 * Restarts the ring animation whenever more than PulseInterval of game time has passed since the
 * last start.
 */
#include "app/world/maps/markers/MapNavigationTargetSightEffect.h"

#include "engine/core/App.h"
#include "engine/core/Tween.h"

namespace Zorvan {

namespace {
// The second ring starts at 0.3 and ends at 0.8 seconds, so both are done before the next pulse.
constexpr double PulseInterval = 1, PulseSeconds = 0.5, RingDelay = 0.3;
constexpr float WidestScale = 2.2f;
}  // namespace

void MapNavigationTargetSightEffect::OnEachFrame() {
  const double now = App::Current().Time().GameTime();
  if (now <= _lastAnimationAt + PulseInterval) return;
  _lastAnimationAt = now;
  double delay = 0;
  for (const Ref<Image>& ring : _ringImages) {
    // Halfway, at 0.5, a ring has alpha 0.5 and scale 1 + 1.2 * 0.5 = 1.6.
    const auto spread = [ring](float way) {
      ring->SetAlpha(1 - way);
      ring->Owner()->SetLocalScale(Vector3::One() * (1 + (WidestScale - 1) * way));
    };
    Animate(ring.Get(), PulseSeconds, spread, {.Ease = Ease::Linear, .Delay = delay});
    delay += RingDelay;
  }
}

}  // namespace Zorvan
