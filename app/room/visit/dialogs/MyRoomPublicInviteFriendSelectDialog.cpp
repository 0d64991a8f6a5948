/*
 * Loads the user's friends, lets some of them be picked up to the room's limit and hands them to
 * the invite callback once they are confirmed. A click on a row changes _selection, and
 * ShowSelection then derives the rows' flags, the count and the button from it. The confirm dialog
 * opens on top, so a refusal returns to the same selection.
 */
#include "app/room/visit/dialogs/MyRoomPublicInviteFriendSelectDialog.h"

#include <algorithm>

#include "app/api/facade/NetworkClientContact.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/room/RoomTexts.h"
#include "app/room/visit/UserRoomService.h"
#include "app/room/visit/dialogs/MyRoomPublicInviteFriendConfirmDialog.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void MyRoomPublicInviteFriendSelectDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_titleText, Texts::InviteFriendSelectionText);
  LocalizedText::Show(_noFriendsText, Texts::IHaveNoFriendsText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_selectedButton->Label(), Texts::SelectionCompletedText);

  _userScroll->Items.OnClickRow.AddListener(
      [this](const MyRoomPublicInviteFriendScrollData& row) { OnSelectFriend(row.UserData); });
  // The callback is captured by value, as the click comes long after the argument's reference has
  // ended.
  _selectedButton->AddClickWithAnimation(
      [this, invite = argument.OnInviteMyRoom] { ConfirmAsync(invite).Forget(); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  // Shows a count of 0 and disables the button while the friends are still loading.
  ShowSelection();
  PlaySe(Se::Popup);
  LoadFriendsAsync().Forget();
}

Task<> MyRoomPublicInviteFriendSelectDialog::LoadFriendsAsync() {
  // The first 0 asks for the newest friends first, like SortType::Ascending in
  // FriendScrollController.
  const auto friends =
      co_await NetworkClientContact::Current().RequestContactList(0, 0, 1000, LifeToken());
  std::vector<MyRoomPublicInviteFriendScrollData> rows;
  for (const ContactListResponseFriends& one : friends) {
    rows.push_back({.UserData = {one.CharacterId, one.CharacterName, one.IconPath}});
  }
  _noFriendsText->SetActive(rows.empty());
  _userScroll->Refill(std::move(rows));
  // The new rows carry default flags, so the selection and the limit have to be applied to them.
  ShowSelection();
}

void MyRoomPublicInviteFriendSelectDialog::OnSelectFriend(
    const MyRoomPublicInviteFriendSelectData& picked) {
  // Toggles: erasing nothing means the friend was not picked yet. Friends are compared by all
  // their fields, not by CharacterId alone.
  if (std::erase(_selection, picked) == 0) _selection.push_back(picked);
  ShowSelection();
}

void MyRoomPublicInviteFriendSelectDialog::ShowSelection() {
  const int limit = UserRoomService::GetFriendLimit();
  _selectedButton->SetInteractable(!_selection.empty());
  _countText->SetText(std::to_string(_selection.size()) + " / " + std::to_string(limit));
  _userScroll->Change([&](auto& rows) {
    for (MyRoomPublicInviteFriendScrollData& row : rows) {
      row.IsSelected = std::ranges::count(_selection, row.UserData) > 0;
      // Picked rows stay enabled so that they can be dropped again. With a limit of 3 and 2
      // picked, all rows are enabled; with 3 picked, just those 3 are.
      row.IsEnabled = row.IsSelected || std::ssize(_selection) < limit;
    }
  });
}

Task<> MyRoomPublicInviteFriendSelectDialog::ConfirmAsync(InviteFriendsAction invite) {
  const auto answer = co_await MyRoomPublicInviteFriendConfirmDialog::OpenAsync({_selection});
  if (!answer.IsConfirmed) co_return;
  Close();
  if (invite) invite(_selection);
}

}  // namespace Zorvan
