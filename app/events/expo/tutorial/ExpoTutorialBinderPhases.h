#pragma once

#include "app/events/expo/tutorial/ExpoTutorialPhaseRunner.h"

namespace Zorvan {

// The visitor finds the binder in the menu, hears what it is, and closes it.

class ExpoTutorialPhaseRunnerOpenSideMenu : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::OpenSideMenu; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

class ExpoTutorialPhaseRunnerOpenBinderView : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::OpenBinderView; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

class ExpoTutorialPhaseRunnerCloseBinderView : public ExpoTutorialPhaseRunner {
 public:
  ExpoTutorialPhase Phase() const override { return ExpoTutorialPhase::CloseBinderView; }
  Task<> ExecuteAsync(Context& context, CancelToken token) override;
};

}  // namespace Zorvan
