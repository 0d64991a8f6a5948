/*
 * Shows loading progress in one of two ways: by switching an animator on and off, or by sliding a
 * picture across its parent.
 */
#include "app/ui/loading/ExclusiveLoadingPerformanceController.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void AnimationExclusiveLoadingPerformanceController::SetRunning(bool isRunning) {
  if (auto* animator = GetInChildren<Animator>(true)) animator->SetEnabled(isRunning);
}

// Measured each time: the screen may turn meanwhile.
void ImageExclusiveLoadingPerformanceController::SetProgress(float progress) {
  auto* image = RectTransform::Of(Owner());
  // Half of both widths together: a parent of 1000 and a picture of 200 give 600, so progress 0
  // stands at -600, 0.25 at -300 and 1 at 600.
  const float end = (image->Parent()->Width() + image->Width()) / 2;
  image->SetAnchoredPosition(
      {std::lerp(-end, end, std::clamp(progress, 0.f, 1.f)), image->AnchoredPosition().Y});
}

}  // namespace Zorvan
