#pragma once

#include <string>

#include "app/ui/MainServices.h"
#include "app/ui/dialogs/DialogBase.h"
#include "engine/core/Task.h"

namespace Zorvan {

// For what a screen can't do without and could not load: whether to try again. Whoever would rather
// not is led to the title, and the caller ends as cancelled.
//   co_await RetryQuestion::AskAsync(title, message, {.IsPriority = true}, LifeToken());
class RetryQuestion : protected MainServices {
 public:
  static Task<> AskAsync(std::string title, std::string message, DialogOptions options,
                         CancelToken token);
};

}  // namespace Zorvan
