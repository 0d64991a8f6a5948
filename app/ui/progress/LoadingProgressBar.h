#pragma once

#include <vector>

#include "engine/core/Task.h"
#include "engine/ui/ProgressFill.h"

namespace Zorvan {

class LoadingEndEffect;

// The bar of a download. The first time that it is full it says so with sparks.
class LoadingProgressBar : public ProgressFill {
 public:
  void SetProgress(float value);
  void BuildParts() override;

 private:
  Task<> DoLoadingEndEffectAsync();

  std::vector<Ref<LoadingEndEffect>> _sparks;
  bool _hasSparked = false;
};

}  // namespace Zorvan
