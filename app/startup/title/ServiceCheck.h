#pragma once

#include "app/ui/MainServices.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Whether the service can be used with this app at all. It tells the user when not.
class ServiceCheck : private MainServices {
 public:
  static Task<bool> CheckServiceStatusAsync(CancelToken token);
  static void ShowNetworkError();

 private:
  static Task<> ShowAppUpdateDialogAsync();
};

}  // namespace Zorvan
