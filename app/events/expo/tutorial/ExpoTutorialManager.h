#pragma once

#include <map>
#include <memory>
#include <optional>

#include "app/events/expo/tutorial/ExpoTutorialPhaseRunner.h"
#include "app/events/expo/tutorial/ExpoTutorialPhaseRunnerContext.h"

namespace Zorvan {

// Leads through the guided tour, from the phase in which the visitor left off.
class ExpoTutorialManager {
 public:
  explicit ExpoTutorialManager(ExpoTutorialScene& scene);

  // With the text that was shown last; none begins the tour.
  Task<> InitializeAsync(std::optional<std::int32_t> masterExpoTutorialTextId, CancelToken token);
  // To the end of the last phase. A phase that fails ends the tour.
  Task<> ExecuteAsync(CancelToken token);

 private:
  ExpoTutorialPhaseRunnerContext _context;
  std::map<ExpoTutorialPhase, std::unique_ptr<ExpoTutorialPhaseRunner>> _runners;
  ExpoTutorialPhase _currentPhase = ExpoTutorialPhase::Intro;
};

}  // namespace Zorvan
