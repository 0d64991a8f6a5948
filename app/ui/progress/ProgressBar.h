#pragma once

#include "app/core/scene/IProgressIndicator.h"
#include "engine/math/Curve.h"
#include "engine/ui/ProgressFill.h"

namespace Zorvan {

// Glides to the progress that is reported, in real time. Where that goes back, it follows at once.
class ProgressBar : public ProgressFill, public IProgressIndicator {
 public:
  // From here on the bar counts as full.
  float SnapThreshold = 0.99f;
  // How much of the way is left behind, in parts a second.
  float SmoothingSpeed = 10;
  // Runs ahead at first and slows down towards the end, which feels shorter.
  Curve ProgressCurve{{{0, 0, 0, 1.7320509f}, {1, 1}}};

  void SetProgress(float value) override;
  void SetProgressMax() override;

 protected:
  void OnLateFrame() override;
  void OnDisabled() override;

 private:
  float _rawProgress = 0;
  float _smoothedProgress = 0;
};

}  // namespace Zorvan
