#pragma once

#include "app/ui/sidemenu/InoticeIcon.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Opens the draws and campaigns, and says when there is one that the user has not seen. A campaign
// may show a picture of its own here.
class SideMenuLotteryButton : public SideMenuButtonBase, public InoticeIcon {
 public:
  void UpdateNoticeIcon() override;

 protected:
  void OnInitialize() override;
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;

 private:
  ELEMENT(Image, _photoContestActiveIcon);
};

}  // namespace Zorvan
