/*
 * Menu entry that opens the settings popup and ends without waiting for it to close.
 */
#pragma once

#include "app/ui/settings/SettingPopupWindow.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

class SideMenuSettingButton : public SideMenuButtonBase {
 protected:
  Task<> OpenAsync() override {
    SettingPopupWindow::Open();
    co_return;
  }
};

}  // namespace Zorvan
