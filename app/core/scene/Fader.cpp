/*
 * Fades a group's alpha through one shared routine, in which the newest fade decides when touches
 * pass again.
 */
#include "app/core/scene/Fader.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

void Fader::OnCreate() {
  if (!Group) Group = Owner()->GetOrAdd<CanvasGroup>();
  Group->Alpha = 0;
  Group->BlocksTouches = false;
}

Task<> Fader::FadeOutAsync(float duration) {
  // Starts from the present alpha, so a half-covered screen does not flash open.
  return FadeAsync(Group->Alpha, 1, duration < 0 ? FadeOutDuration : duration);
}

Task<> Fader::FadeInAsync(float duration) {
  return FadeAsync(1, 0, duration < 0 ? FadeInDuration : duration);
}

Task<> Fader::FadeAsync(float from, float to, float duration) {
  _fade.Stop();
  const int number = ++_fades;
  Group->Alpha = from;
  Group->BlocksTouches = true;
  _fade = Animate(Group.Get(), from, to, duration,
                  [group = Group](float alpha) { group->Alpha = alpha; });
  co_await _fade.Wait();
  // An older fade that resumes late finds a higher count and leaves the touches blocked.
  if (number == _fades) Group->BlocksTouches = false;
}

}  // namespace Zorvan
