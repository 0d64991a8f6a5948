#pragma once

#include "app/ui/sidemenu/InoticeIcon.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Its mark reads "!" while a room is open to the user, and is plain while requests wait.
class SideMenuFriendButton : public SideMenuButtonBase, public InoticeIcon {
 public:
  void UpdateNoticeIcon() override { UpdateNoticeIconAsync().Forget(); }
  void EnableButtonLandscape(bool isEnable) override { EnableButton(isEnable); }

 protected:
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;

 private:
  Task<> UpdateNoticeIconAsync();
  static Task<bool> HasPendingRequestsAsync();
};

}  // namespace Zorvan
