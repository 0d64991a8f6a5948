#pragma once

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The gate to the Expo's page outside the app: whoever walks into it is asked first. It rests in
// the guided tour.
class ExpoWarpGateController : public Component {
 public:
  Task<> OpenConfirmDialogAsync();

 protected:
  void OnCreate() override;

 private:
  Task<> AskAndLeaveAsync();

  bool _isAsking = false;
};

}  // namespace Zorvan
