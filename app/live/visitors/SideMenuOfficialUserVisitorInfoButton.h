#pragma once

#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Leads performers to their visitors and everything else about their streams.
class SideMenuOfficialUserVisitorInfoButton : public SideMenuButtonBase {
 protected:
  void OnInitialize() override;
  Task<> OpenAsync() override;
};

}  // namespace Zorvan
