#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// What moves on a world's own loading screen.
class ExclusiveLoadingPerformanceController : public Component {
 public:
  virtual void Initialize() = 0;
  virtual void SetProgress(float progress) = 0;
  virtual void SetProgressMax() = 0;
};

// An animation that runs until all is loaded.
class AnimationExclusiveLoadingPerformanceController
    : public ExclusiveLoadingPerformanceController {
 public:
  void Initialize() override { SetRunning(true); }
  void SetProgress(float progress) override {}
  void SetProgressMax() override { SetRunning(false); }

 private:
  void SetRunning(bool isRunning);
};

// A picture that crosses its parent with the progress, from just outside one edge to the other.
class ImageExclusiveLoadingPerformanceController : public ExclusiveLoadingPerformanceController {
 public:
  void Initialize() override { SetProgress(0); }
  void SetProgress(float progress) override;
  void SetProgressMax() override { SetProgress(1); }
};

}  // namespace Zorvan
