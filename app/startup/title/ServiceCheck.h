#pragma once

#include "app/ui/MainServices.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Whether the service can be used with this app at all. It tells the user when not.
class ServiceCheck : private MainServices {
 public:
  static Task<bool> CheckServiceStatusAsync(CancelToken token);
  static void ShowNetworkError();
  // For failures that are the device's own, most often a full disk.
  static void ShowLoginFailed();

 private:
  static Task<> ShowAppUpdateDialogAsync();
};

}  // namespace Zorvan
