/*
 * Shows any user with a friend mark that follows the row's data, and opens the profile as that of
 * a non-friend.
 */
#include "app/social/rows/UserScrollItemNewFollow.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void UserScrollItemNewFollow::OnCreate() {
  LocalizedText::Show(_friendText, Texts::FriendButtonText);
  // The button is optional; a layout without it gets its text but no listener.
  if (!_buttonProfile) return;
  _buttonProfile->AddClickSeEvent(Se::Ok);
  _buttonProfile->OnClick.AddListener([this] { OpenProfile(UserDialogType::NotFriend); });
}

void UserScrollItemNewFollow::OnUpdateItemData(const UserScrollData& data) {
  UserScrollItemBase::OnUpdateItemData(data);
  _friendIcon->SetActive(data.Data.IsFriend());
}

}  // namespace Zorvan
