#pragma once

#include "app/ui/sidemenu/InoticeIcon.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Shows once a feature has a page to manage, with the number of new gifts.
class SideMenuManagementButton : public SideMenuButtonBase, public InoticeIcon {
 public:
  void UpdateNoticeIcon() override;

 protected:
  void OnInitialize() override;
  Task<> OpenAsync() override;
};

}  // namespace Zorvan
