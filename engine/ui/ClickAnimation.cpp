/*
 * Shrinks an object to 0.8 of its scale and back, 0.1 seconds each way.
 */
#include "engine/ui/ClickAnimation.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"

namespace Zorvan {

Task<> ClickAnimationAsync(SceneObject* object) {
  const Ref<SceneObject> bounced = object;
  const Vector3 scale = object->LocalScale();
  const Tween bounce = Animate(
      object, ClickAnimationSeconds / 2,
      [bounced, scale](float way) { bounced->SetLocalScale(scale * (1 - 0.2f * way)); },
      {.Loops = 2, .BackAndForth = true});
  // A cancelled tween must not throw here: Button still acts once its object is gone.
  co_await WithoutCancel(bounce.Wait());
  if (bounced) bounced->SetLocalScale(scale);
}

}  // namespace Zorvan
