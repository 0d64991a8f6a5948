#pragma once

#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// An entry that is offered in rooms only, and that tells a guest to make an account.
class AccountTypeMenuButtonBase : public SideMenuButtonBase {
 public:
  static bool HasAccount();
  bool IsInMyRoomOrUserRoom() const;

 protected:
  void OnInitialize() override { ConfigureOverlayButtonBasedOnAccountStatus(); }

  void ConfigureOverlayButtonBasedOnAccountStatus();
  void OnClickOverlayButton();

 private:
  Button* CreateOverlayButton();

  Ref<Button> _overlayButton;
};

}  // namespace Zorvan
