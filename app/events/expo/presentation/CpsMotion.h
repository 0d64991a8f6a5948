/*
 * Offers short awaitable animations for scaling, growing and fading, each built on Animate and
 * waiting under the caller's token.
 */
#pragma once

#include "engine/core/Ease.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"

// How the parts of the presentation's screen come and go.
namespace Zorvan::CpsMotion {

inline constexpr double AppearSeconds = 0.3, FadeSeconds = 0.3;

inline Task<> ScaleAsync(SceneObject* part, float from, float to, double seconds, Ease ease,
                         CancelToken token) {
  const auto show = [part = Ref(part)](float scale) {
    part->SetLocalScale(Vector3::One() * scale);
  };
  return Animate(part, from, to, seconds, show, {.Ease = ease}).Wait(token);
}

inline Task<> GrowAsync(SceneObject* part, CancelToken token) {
  // Scaled to zero before it is activated, or the part could flash at its old size.
  part->SetLocalScale({});
  part->SetActive(true);
  return ScaleAsync(part, 0, 1, AppearSeconds, Ease::OutBack, token);
}

inline Task<> FadeAsync(CanvasGroup* group, float to, CancelToken token,
                        double seconds = FadeSeconds) {
  const auto show = [group = Ref(group)](float alpha) { group->Alpha = alpha; };
  // Starts from the present alpha, so a fade begun midway does not jump; going from 0.5 to 1 still
  // takes the full time.
  return Animate(group, group->Alpha, to, seconds, show).Wait(token);
}

}  // namespace Zorvan::CpsMotion
