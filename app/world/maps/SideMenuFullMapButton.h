#pragma once

#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Opens the full map; only the streets have it.
class SideMenuFullMapButton : public SideMenuButtonBase {
 protected:
  void OnInitialize() override;
  Task<> OpenAsync() override;
};

}  // namespace Zorvan
