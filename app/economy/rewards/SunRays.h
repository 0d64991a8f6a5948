#pragma once

#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"

namespace Zorvan {

// The rays behind something won turn slowly, for as long as they are there.
inline void TurnRays(SceneObject* rays) {
  constexpr double RoundSeconds = 18;
  Animate(rays, 0.f, -360.f, RoundSeconds,
          [rays](float angle) {
            rays->SetLocalEulerAngles({0, 0, angle});
          },
          {.Ease = Ease::Linear, .Loops = -1});
}

}  // namespace Zorvan
