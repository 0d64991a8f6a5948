#pragma once

#include "engine/core/Task.h"
#include "engine/ui/ClickAnimation.h"

namespace Zorvan {

class CanvasGroup;
class SceneObject;

// The app's common motions. Distances are world units, which on a canvas are screen pixels; those
// of the "Unit" slides are canvas units. An object that goes cancels its motion.
class UiAnimation {
 public:
  static constexpr double ClickAnimationTime = ClickAnimationSeconds;

  // Grows from a little smaller over its size and back. The first ends at scale 1, the second at
  // the scale that the object had.
  static void DialogPopUpAnimationUnit(SceneObject* object);
  static void DialogPopUpAnimation(SceneObject* object);
  static void SetActiveWithAnimation(SceneObject* object);
  static Task<> ClickAnimationAsync(SceneObject* object) {
    return Zorvan::ClickAnimationAsync(object);
  }

  // To the bottom they return at the end, so that the object can be hidden and is in its place
  // later; to the top they stay.
  static Task<> SlideAnimationToBottomLeftAsync(SceneObject* object, int distance);
  static Task<> SlideAnimationToBottomRightAsync(SceneObject* object, int distance);
  static Task<> SlideAnimationToTopRightAsync(SceneObject* object, int distance, double seconds);
  static Task<> SlideAnimationToTopLeftAsync(SceneObject* object, int distance, double seconds);

  // Into the place that the object has; the Unit form ends at anchored x 0.
  static Task<> SlideEdgeToCenterHorizontalAsync(SceneObject* object, int distance, bool isRight,
                                                 double seconds);
  static Task<> SlideEdgeToCenterHorizontalUnitAsync(SceneObject* object, int distance,
                                                     bool isRight, double seconds);
  static Task<> SlideEdgeToCenterVerticalAsync(SceneObject* object, int distance, bool isTop,
                                               double seconds);
  // Out of it.
  static Task<> SlideCenterToEdgeHorizontalAsync(SceneObject* object, int distance, bool isRight,
                                                 double seconds);
  static Task<> SlideCenterToEdgeVerticalAsync(SceneObject* object, int distance, bool isTop,
                                               double seconds);
  static Task<> SlideCenterToEdgeHorizontalWithReturnAsync(SceneObject* object, int distance,
                                                           bool isRight, double seconds);

  static void DoUifade(CanvasGroup* group, double seconds);
};

}  // namespace Zorvan
