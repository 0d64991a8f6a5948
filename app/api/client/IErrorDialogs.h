#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

struct ErrorQuestion {
  std::string Title;
  std::string Message;
  std::string OkText;
  // Without it there is only the OK button.
  std::string CancelText;
  // Above all other dialogs, until the user has answered it.
  bool IsPriority = true;
};

// What the user sees of failed requests, and where they lead.
class IErrorDialogs {
 public:
  virtual ~IErrorDialogs() = default;

  // Whether the dialog was closed with OK. Cancelling closes it without.
  virtual Task<bool> AskAsync(ErrorQuestion question, CancelToken token) = 0;
  // Whether the user wants to connect again. Without a notice the dialog shows its own.
  virtual Task<bool> ShowMaintenanceAsync(std::string notice) = 0;
  virtual void CloseAll() = 0;

  virtual bool IsAtTitle() const = 0;
  virtual void GoToTitle() = 0;
  virtual void GoToMyRoom() = 0;
  // Opens a page of the service over the app and waits until the user has left it.
  virtual Task<> ShowPageAsync(std::string url) = 0;
};

}  // namespace Zorvan
