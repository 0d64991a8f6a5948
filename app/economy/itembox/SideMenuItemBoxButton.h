#pragma once

#include <string>
#include <vector>

#include "app/ui/sidemenu/InoticeIcon.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"

namespace Zorvan {

// It counts the presents that wait. While the delivery cat has something for the player, she comes
// first, in the own room.
class SideMenuItemBoxButton : public SideMenuButtonBase, public InoticeIcon {
 public:
  void UpdateNoticeIcon() override { UpdateNoticeIconAsync().Forget(); }

 protected:
  void OnInitialize() override { _isOpenView = true; }
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;

 private:
  Task<> UpdateNoticeIconAsync();
  static Task<> CallCatAsync(Ref<SceneMainBase> scene, std::vector<std::string> labels);
};

}  // namespace Zorvan
