/*
 * Opens the invitation dialog from the side menu; its task ends at once, without waiting for the
 * dialog.
 */
#pragma once

#include "app/social/invite/InvitePopupDialog.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

class SideMenuInviteButton : public SideMenuButtonBase {
 protected:
  Task<> OpenAsync() override {
    InvitePopupDialog::Open();
    co_return;
  }
};

}  // namespace Zorvan
