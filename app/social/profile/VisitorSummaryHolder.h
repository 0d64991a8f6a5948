#pragma once

#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

// On another member's avatar in a performer's app: what the server knows of this visitor.
class VisitorSummaryHolder : public Component {
 public:
  // None at first; asked for once, and set at most once.
  Stream<Box<LiverListenerSummary>>& VisitorSummaryObservable() { return _summary; }

 protected:
  void OnFirstFrame() override { LoadAsync().Forget(); }

 private:
  Task<> LoadAsync();

  ObservableValue<Box<LiverListenerSummary>> _summary;
};

}  // namespace Zorvan
