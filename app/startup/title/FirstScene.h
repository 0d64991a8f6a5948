#pragma once

#include "app/ui/MainServices.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Where a user arrives after the login: at the Expo while that is open, else in the own room.
class FirstScene : private MainServices {
 public:
  static Task<> EnterAsync(CancelToken token);

 private:
  // Whether the way there has begun.
  static Task<bool> EnterExpoAreaAsync(CancelToken token);
  static void GoToMyRoom();
};

}  // namespace Zorvan
