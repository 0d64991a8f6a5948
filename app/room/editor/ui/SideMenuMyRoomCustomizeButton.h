#pragma once

#include "app/ui/sidemenu/AccountTypeMenuButtonBase.h"

namespace Zorvan {

// Leads from the own room into the editor; not while there are visitors.
class SideMenuMyRoomCustomizeButton : public AccountTypeMenuButtonBase {
 protected:
  void OnInitialize() override;
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;
};

}  // namespace Zorvan
