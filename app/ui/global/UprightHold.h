#pragma once

#include <memory>

namespace Zorvan {

// Who opens something that is made for an upright screen keeps one until it is open: on a slow line
// the screen would turn back before.
//   const UprightHold upright = co_await GlobalUIManager::Current().TurnUprightAsync();
//   co_await viewManager().ChangeViewAsync<LotteryView>();
class [[nodiscard]] UprightHold {
 public:
  static UprightHold Take();
  static bool IsAny();

 private:
  std::shared_ptr<void> _hold;
};

}  // namespace Zorvan
