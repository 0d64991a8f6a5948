#pragma once

#include "app/api/client/IErrorDialogs.h"
#include "app/ui/MainServices.h"

namespace Zorvan {

// The app's own dialogs and scenes, for the client of the web API.
class ClientDialogs : public IErrorDialogs, private MainServices {
 public:
  Task<bool> AskAsync(ErrorQuestion question, CancelToken token) override;
  Task<bool> ShowMaintenanceAsync(std::string notice) override;
  void CloseAll() override;

  bool IsAtTitle() const override;
  void GoToTitle() override;
  void GoToMyRoom() override;
  Task<> ShowPageAsync(std::string url) override;
};

}  // namespace Zorvan
