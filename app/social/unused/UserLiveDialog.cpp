/*
 * Shows a user's name with buttons for the stream, the profile and closing. Initialize fills the
 * texts and connects the buttons; the profile opens on top without closing this dialog.
 */
#include "app/social/unused/UserLiveDialog.h"

#include "app/social/profile/UserDialog.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void UserLiveDialog::Initialize(const Argument& argument) {
  // Kept as a member because the profile button needs the character's id long after Initialize has
  // returned.
  _data = argument.UserData;
  _nameText->SetPlainText(_data.Data.UserName);
  LocalizedText::Show(_liveButton->Label(), Texts::LiveText);
  LocalizedText::Show(_profileButton->Label(), Texts::ProfileText);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _liveButton->AddClickSeEvent(Se::Ok);
  _liveButton->OnClick.AddListener([this] { OnClickLiveButton(); });
  _profileButton->AddClickSeEvent(Se::Select);
  _profileButton->OnClick.AddListener([this] { OnClickProfileButton(); });
  _closeButton->AddClickSeEvent(Se::Close);
  _closeButton->OnClick.AddListener([this] { Close(); });
  PlaySe(Se::Popup);
}

void UserLiveDialog::OnClickProfileButton() {
  UserDialog::Open({.CharacterId = _data.Data.CharacterId, .UseLiveStatus = true});
}

}  // namespace Zorvan
