#pragma once

#include "app/ui/sidemenu/InoticeIcon.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Its mark reads "!" while a room is open to the user, and is plain while requests wait.
class SideMenuFriendButton : public SideMenuButtonBase, public InoticeIcon {
 public:
  void UpdateNoticeIcon() override { UpdateNoticeIconAsync().Forget(); }

 protected:
  // Each scene begins with a look, so that the button of the menu shows it too.
  void OnInitialize() override { UpdateMenuNoticeAsync().Forget(); }
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;

 private:
  Task<> UpdateNoticeIconAsync();
  Task<> UpdateMenuNoticeAsync();
  static Task<bool> HasPendingRequestsAsync();
};

}  // namespace Zorvan
