#include "app/social/ownprofile/SideMenuProfileButton.h"

#include "app/social/ownprofile/ProfileView.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void SideMenuProfileButton::OnInitialize() {
  // The entry outlives a logout, and the next user may have no icon.
  _character.Clear();
  _userIcon->ShowIfAny(nullptr);
  CharacterData& character = SignedIn::Character();
  character.Name.Subscribe(_character, [this](const std::string& name) { SetName(name); });
  character.Icon.Subscribe(_character, [this](const CharacterData::Image& icon) { SetIcon(icon); });
  RefreshBadge();
}

void SideMenuProfileButton::SetName(const std::string& userName) {
  _userNameText->SetPlainText(userName);
}

void SideMenuProfileButton::SetIcon(const std::shared_ptr<ProfileImage>& userIcon) {
  if (userIcon) _userIcon->ShowIfAny(userIcon->Texture);
}

void SideMenuProfileButton::RefreshBadge() {
  const bool wasShown = _ownBadge->Owner()->IsActiveSelf();
  Task<> drawing =
      _ownBadge->EquipBadgeViewAsync({.IsNewBadge = true, .IsButton = false, .IsActive = false});
  // An empty badge would flash up until the server has answered.
  if (drawing.IsPending()) _ownBadge->SetActive(wasShown);
  drawing.Forget();
}

Task<> SideMenuProfileButton::OpenAsync() {
  return OpenViewAsync<ProfileView>();
}

}  // namespace Zorvan
