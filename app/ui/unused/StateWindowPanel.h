#pragma once

#include <string>

#include "app/ui/panels/AnimatedWindowPanel.h"

namespace Zorvan {

// A window that opens and closes by states of the animator beside it, also while the game's time
// stands still; without one, as any other.
class StateWindowPanel : public AnimatedWindowPanel {
 public:
  std::string OpenStateName = "Open";
  std::string CloseStateName = "Close";
  int LayerIndex = 0;

 protected:
  Task<> DoOpen(CancelToken token) override;
  Task<> DoClose(CancelToken token) override;

 private:
  Task<> PlayStateAsync(std::string state, CancelToken token);
};

}  // namespace Zorvan
