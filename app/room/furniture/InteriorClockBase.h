#pragma once

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

// Shows the server's time, anew each second.
class InteriorClockBase : public Component {
 protected:
  void OnCreate() override { TickAsync().Forget(); }
  virtual void Show(DateTime serverTime) = 0;

 private:
  Task<> TickAsync();
};

}  // namespace Zorvan
