#pragma once

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "engine/core/Cancel.h"

namespace Zorvan {

// From now until the user is on the way to somewhere else, or closes the app. It goes on when a
// scene that is still being entered fails, and leaves them where they came from: they shall read
// there why.
//   const Stay stay;
//   co_await OkCancelDialog::OpenAsync({.Message = why}, stay.Token());
class Stay {
 public:
  Stay() {
    MainSystem::Instance()->SceneTransition->OnSceneChangeStarted.Subscribe(
        _changes, [left = _left]() mutable { left.Cancel(); });
  }
  Stay(const Stay&) = delete;

  CancelToken Token() const { return _left.Token(); }
  bool IsOver() const { return _left.IsCanceled(); }

 private:
  CancelSource _left = CancelSource::Linked({MainSystem::Instance()->SceneTransition->LifeToken()});
  SubscriptionBag _changes;
};

}  // namespace Zorvan
