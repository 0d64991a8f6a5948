/*
 * Shows the picked friends once more and lets the user confirm them or go back to the selection;
 * the answer travels in the dialog's result to whoever awaits it.
 */
#include "app/room/visit/dialogs/MyRoomPublicInviteFriendConfirmDialog.h"

#include "app/room/RoomTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void MyRoomPublicInviteFriendConfirmDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_titleText, Texts::FriendConfirmationText);
  LocalizedText::Show(_messageText, Texts::InviteSelectedFriendsText);
  LocalizedText::Show(_backFriendSelectButton->Label(), Texts::ReselectText);
  LocalizedText::Show(_okButton->Label(), Texts::YesText);

  std::vector<MyRoomPublicInviteFriendScrollData> rows;
  // The flags keep their defaults, so the rows come up unchecked and at full opacity, in the order
  // in which the guests were picked.
  for (const auto& guest : argument.SelectInviteFriendHashSet) rows.push_back({.UserData = guest});
  _userScroll->Refill(std::move(rows));

  _backFriendSelectButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _okButton->AddClickWithAnimation([this] { CloseWith({.IsConfirmed = true}); }, Se::Ok);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
