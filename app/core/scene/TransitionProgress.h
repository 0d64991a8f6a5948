#pragma once

#include "engine/core/Cancel.h"
#include "engine/core/Task.h"

namespace Zorvan {

class IProgressIndicator;

// Moves the progress bar of a scene change through its phases; its end fills the bar.
class TransitionProgress {
 public:
  explicit TransitionProgress(IProgressIndicator& progressBar);
  ~TransitionProgress();
  TransitionProgress(const TransitionProgress&) = delete;

  // The bar moves from the last phase's end to `max`: by itself, ever slower, or as reported.
  void BeginPhase(float max, bool isInterpolated);
  // From 0 to 1; never moves the bar back.
  void Report(float progress);

 private:
  Task<> InterpolateAsync(CancelToken token);
  void Show(float progress);

  IProgressIndicator& _progressBar;
  CancelSource _end;
  float _min = 0;
  float _max = 0;
  float _progress = 0;
  float _duration = 0;
  bool _isInterpolated = false;
};

}  // namespace Zorvan
