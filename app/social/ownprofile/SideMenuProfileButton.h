#pragma once

#include "app/ui/sidemenu/InoticeIcon.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"
#include "app/ui/widgets/GlobalBadge.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

class ProfileImage;

// The head of the side menu: the user's icon, name and badge. It opens the own profile.
class SideMenuProfileButton : public SideMenuButtonBase, public InoticeIcon {
 public:
  void RefreshBadge();
  void UpdateNoticeIcon() override { RefreshBadge(); }

 protected:
  void OnInitialize() override;
  Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
  Task<> OpenAsync() override;

 private:
  void SetName(const std::string& userName);
  void SetIcon(const std::shared_ptr<ProfileImage>& userIcon);

  ELEMENT(Text, _userNameText);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(GlobalBadge, _ownBadge);

  SubscriptionBag _character;
};

}  // namespace Zorvan
