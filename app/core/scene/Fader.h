#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"

namespace Zorvan {

class CanvasGroup;

// A cover over the whole screen. It takes the touches only while it fades. A new fade ends the one
// before it.
class Fader : public Component {
 public:
  // In seconds.
  float FadeOutDuration = 1;
  float FadeInDuration = 1;
  // The group whose alpha fades; without one it is that of the fader's own object.
  Ref<CanvasGroup> Group;

  // Covers the screen; one that is covered stays so. A duration below 0 stands for the fader's own.
  Task<> FadeOutAsync(float duration = -1);
  // Uncovers it.
  Task<> FadeInAsync(float duration = -1);

 protected:
  void OnCreate() override;

 private:
  Task<> FadeAsync(float from, float to, float duration);

  Tween _fade;
  int _fades = 0;
};

}  // namespace Zorvan
