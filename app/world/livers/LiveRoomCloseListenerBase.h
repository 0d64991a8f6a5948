#pragma once

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Takes a viewer out of a performer's room once that is no longer in use.
class LiveRoomCloseListenerBase : public Component {
 protected:
  // Seconds.
  virtual float checkInterval() const { return 10; }
  virtual Task<bool> IsNeedsForceDisplacementObserve() { return IsLiveRoomInUseNow(); }
  virtual Task<bool> IsLiveRoomInUseNow() = 0;
  virtual void ExitLiveRoom() = 0;

  Task<> DoInitialCheckIsIsNeedsForceDisplacementObserve();
  void OnEachFrame() override;
  static void GoToOwnRoom();

 private:
  double nextLiveRoomCloseCheckAt() const { return _lastCheckTime + checkInterval(); }
  Task<> DoCheckLiveRoomClose();
  Task<> OnLiveRoomClose();

  double _lastCheckTime = 0;
  bool _isWatching = false;
};

}  // namespace Zorvan
