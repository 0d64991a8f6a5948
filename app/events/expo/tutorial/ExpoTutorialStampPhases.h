#pragma once

#include "app/events/expo/tutorial/ExpoTutorialPhaseRunner.h"

namespace Zorvan {

// The professor brings out a stamp, the visitor gets it, and he sees them off.

class ExpoTutorialPhaseRunnerStampIntro : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::StampIntro; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

// The camera stays at the stamp for what the next phase says about it.
class ExpoTutorialPhaseRunnerStampShow : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::StampShow; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
  Task<> SkipAsync(Context& context, CancelToken token) override;
};

class ExpoTutorialPhaseRunnerStampCardDescription : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::StampCardDescription; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

// Whoever doesn't find the stamp may ask the professor, as often as they like.
class ExpoTutorialPhaseRunnerTapStampCard : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::TapStampCard; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;

 private:
  Task<> HandleDoctorInteractAsync(Context& context, CancelToken token);
};

class ExpoTutorialPhaseRunnerEnd : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::End; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

}  // namespace Zorvan
