#pragma once

#include <vector>

#include "app/events/expo/tutorial/ExpoTutorialPhase.h"
#include "app/masterdata/tables/ExpoTables.h"
#include "engine/core/Task.h"

namespace Zorvan {

class ExpoTutorialPhaseRunnerContext;

// One phase of the guided tour. The tour begins with one phase's PrepareAsync, after the SkipAsync
// of all before it; then each ExecuteAsync starts from what the one before has left.
class ExpoTutorialPhaseRunner {
 public:
  using Context = ExpoTutorialPhaseRunnerContext;

  virtual ~ExpoTutorialPhaseRunner() = default;

  virtual ExpoTutorialPhase Phase() const = 0;
  // The screen as it is when the phase begins: the stick from the walk to the professor on, the
  // stamp from when he has brought it out.
  virtual Task<> PrepareAsync(Context& context, CancelToken token);
  virtual Task<> ExecuteAsync(Context& context, CancelToken token) = 0;
  // What later phases count on.
  virtual Task<> SkipAsync(Context& context, CancelToken token) { co_return; }

  // The phase's texts, without those that were read before.
  void PrepareTutorialTexts(std::int32_t resumeTextId);

 protected:
  std::vector<MasterExpoTutorialText> TutorialTexts;
};

}  // namespace Zorvan
