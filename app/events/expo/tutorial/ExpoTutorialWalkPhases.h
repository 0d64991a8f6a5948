/*
 * Declares the runners for the first steps after the film. They add no fields of their own: what
 * one leaves for the next is kept by the shared Context, the doctor and the scene, so their order
 * matters.
 */
#pragma once

#include "app/events/expo/tutorial/ExpoTutorialPhaseRunner.h"

namespace Zorvan {

// The professor calls from afar, the visitor walks up to him and gets a binder for stamps.

class ExpoTutorialPhaseRunnerStart : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::Start; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

class ExpoTutorialPhaseRunnerShowMoveControl : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::ShowMoveControl; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

// Finishes when the visitor addresses the doctor, and leaves that interaction open for
// TalkToDoctor to stop.
class ExpoTutorialPhaseRunnerReachToDoctor : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::ReachToDoctor; }
  Task<> PrepareAsync(Context& context, CancelToken token) override;
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

class ExpoTutorialPhaseRunnerTalkToDoctor : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::TalkToDoctor; }
  Task<> PrepareAsync(Context& context, CancelToken token) override;
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
  // Leaves out the talk and the binder, but has the doctor look at the visitor as PrepareAsync
  // would.
  Task<> SkipAsync(Context& context, CancelToken token) override;
};

}  // namespace Zorvan
