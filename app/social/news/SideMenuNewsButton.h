#pragma once

#include "app/api/client/RequestLevel.h"
#include "app/api/ops/system/SystemInformation.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Opens the news, and counts the notices of the last week that are not read yet.
class SideMenuNewsButton : public SideMenuButtonBase {
 public:
  // Asks the server.
  void UpdateNoticeIcon() { CountAsync().Forget(); }
  // Younger than a week, and still in the list.
  static bool IsValidNew(const SystemInformations& systemInformation);

 protected:
  void OnInitialize() override;
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;

 private:
  Task<> CountAsync();
  Task<> FetchAsync(RequestLevel level, CancelToken token = {});
  void ShowCount();

  List<SystemInformations> _notices;
};

}  // namespace Zorvan
