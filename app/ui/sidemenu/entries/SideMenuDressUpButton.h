#pragma once

#include "app/ui/sidemenu/AccountTypeMenuButtonBase.h"

namespace Zorvan {

// Leads to the avatar editor: in portrait, and not while a room is open to visitors.
class SideMenuDressUpButton : public AccountTypeMenuButtonBase {
 public:
  void EnableButtonLandscape(bool isEnable) override;

 protected:
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;
};

}  // namespace Zorvan
