#include "app/ui/progress/ProgressBar.h"

#include <algorithm>

#include "engine/core/App.h"

namespace Zorvan {

namespace {

// Runs ahead at first and slows down towards the end, which feels shorter.
float Curve(float t) {
  constexpr float StartSlope = 1.7320509f;
  const float square = t * t, cube = square * t;
  return StartSlope * (cube - 2 * square + t) + 3 * square - 2 * cube;
}

}  // namespace

void ProgressBar::SetProgress(float value) {
  _rawProgress = value;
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
  const float step = std::clamp(App::Current().Time().UnscaledDelta() * SmoothingSpeed, 0.f, 1.f);
  _smoothedProgress += (_rawProgress - _smoothedProgress) * step;
  if (_smoothedProgress >= SnapThreshold) _smoothedProgress = 1;
  SetValue(Curve(_smoothedProgress));
}

}  // namespace Zorvan
