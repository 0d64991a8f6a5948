#pragma once

#include "app/ui/sidemenu/InoticeIcon.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Opens the shop, and counts the packages that the user has not seen there yet.
class SideMenuShopButton : public SideMenuButtonBase, public InoticeIcon {
 public:
  void UpdateNoticeIcon() override { NoticeIconControl().Forget(); }

 protected:
  void OnInitialize() override;
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;

 private:
  Task<> NoticeIconControl();
};

}  // namespace Zorvan
