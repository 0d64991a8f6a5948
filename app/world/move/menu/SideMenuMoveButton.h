#pragma once

#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// Opens the move menu. A guest in somebody's room leaves by the door instead.
class SideMenuMoveButton : public SideMenuButtonBase {
 protected:
  void OnInitialize() override;
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;
};

}  // namespace Zorvan
