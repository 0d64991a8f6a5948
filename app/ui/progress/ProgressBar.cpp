/*
 * Keeps the reported progress apart from a smoothed one that closes part of the gap in each frame.
 * Reports only store a value; the late frame draws it through the curve.
 */
#include "app/ui/progress/ProgressBar.h"

#include <algorithm>

#include "engine/core/App.h"

namespace Zorvan {

void ProgressBar::SetProgress(float value) {
  _rawProgress = value;
  // From 0.8 back to 0.3 it drops at once, while a rise leaves it to the frames.
  _smoothedProgress = std::min(_smoothedProgress, value);
}

void ProgressBar::SetProgressMax() {
  _rawProgress = _smoothedProgress = 1;
  SetValue(1);
}

void ProgressBar::OnDisabled() {
  _rawProgress = _smoothedProgress = 0;
  SetValue(0);
}

void ProgressBar::OnLateFrame() {
  if (_smoothedProgress >= 1) return;
  // A step of at most 1 keeps a long frame from overshooting: 0.5 seconds at speed 10 would give
  // 5.
  const float step = std::clamp(App::Current().Time().UnscaledDelta() * SmoothingSpeed, 0.f, 1.f);
  _smoothedProgress += (_rawProgress - _smoothedProgress) * step;
  if (_smoothedProgress >= SnapThreshold) _smoothedProgress = 1;
  SetValue(std::clamp(ProgressCurve(_smoothedProgress), 0.f, 1.f));
}

}  // namespace Zorvan
