#include "app/core/scene/TransitionProgress.h"

#include <algorithm>
#include <cmath>

#include "app/core/scene/IProgressIndicator.h"
#include "engine/core/Wait.h"

namespace Zorvan {

// After this many seconds a phase has covered about two thirds of its way.
constexpr float TimeConstant = 3;

TransitionProgress::TransitionProgress(IProgressIndicator& progressBar)
    : _progressBar(progressBar) {
  _progressBar.SetProgress(0);
  InterpolateAsync(_end.Token()).Forget();
}

TransitionProgress::~TransitionProgress() {
  // An app that closes has taken the bar and the moving task away already.
  if (App::Current().IsQuitting()) return;
  _end.Cancel();
  _progressBar.SetProgressMax();
}

void TransitionProgress::BeginPhase(float max, bool isInterpolated) {
  _min = _max;
  _max = max;
  _duration = 0;
  _isInterpolated = isInterpolated;
  Show(0);
}

void TransitionProgress::Report(float progress) {
  if (progress >= _progress) Show(progress);
}

Task<> TransitionProgress::InterpolateAsync(CancelToken token) {
  while (true) {
    co_await NextFrame(token);
    if (!_isInterpolated) continue;
    _duration += App::Current().Time().Delta();
    Show(1 - std::exp(-_duration / TimeConstant));
  }
}

void TransitionProgress::Show(float progress) {
  _progress = progress;
  _progressBar.SetProgress(_min + std::clamp(progress, 0.f, 1.f) * (_max - _min));
}

}  // namespace Zorvan
