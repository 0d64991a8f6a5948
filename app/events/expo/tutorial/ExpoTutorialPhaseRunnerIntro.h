#pragma once

#include "app/events/expo/tutorial/ExpoTutorialPhaseRunner.h"

namespace Zorvan {

// A film of the Expo, before anything else.
class ExpoTutorialPhaseRunnerIntro : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::Intro; }
  // While the scene still loads. The tour begins without a film that can't be had.
  Task<> PreloadAsync(Context& context, CancelToken token);
  Task<> PrepareAsync(Context& context, CancelToken token) override;
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

}  // namespace Zorvan
