#pragma once

#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Leads home from anywhere else.
class SideMenuMyRoomButton : public SideMenuButtonBase {
 protected:
  void OnInitialize() override;
  Task<> OpenAsync() override;
};

}  // namespace Zorvan
