#pragma once

#include "app/ui/sidemenu/AccountTypeMenuButtonBase.h"

namespace Zorvan {

// Leads to the avatar editor; not while a room is open to visitors.
class SideMenuDressUpButton : public AccountTypeMenuButtonBase {
 protected:
  void OnInitialize() override;
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;
};

}  // namespace Zorvan
