#pragma once

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class CanvasGroup;

// Covers the screen while one view takes another's place.
class ViewTransitionShield : public Component {
 public:
  float TransitionDuration = 0.3f;
  // What covers; its object is only active meanwhile.
  Ref<CanvasGroup> Group;

  Task<> TransitionInAsync(CancelToken token);
  // Never fails by cancellation: the shield is gone either way.
  Task<> TransitionOutAsync(CancelToken token);

 protected:
  void OnCreate() override;

 private:
  Task<> FadeToAsync(float alpha, CancelToken token);
};

}  // namespace Zorvan
