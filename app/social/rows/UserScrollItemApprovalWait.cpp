/*
 * Lets the user accept or turn down a friend request from its list row. SetUp ties each button to
 * a static flow that gets a copy of the row: it asks for confirmation, sends the request and shows
 * a result text chosen by the status in the reply. Without an OK the flow ends before anything is
 * sent.
 */
#include "app/social/rows/UserScrollItemApprovalWait.h"

#include "app/api/facade/NetworkClientContact.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/social/SocialTexts.h"
#include "app/text/LocalizedText.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/text/Plain.h"

namespace Zorvan {

void UserScrollItemApprovalWait::OnCreate() {
  // A request that still waits has not made the two friends, so the profile opens as NotFriend.
  _buttonSelfPanel->OnTap = [this] { OpenProfile(UserDialogType::NotFriend); };
  // Either button may be absent; its label and listener are then left out and the rest of the row
  // works as usual.
  if (_approvalBtn) {
    LocalizedText::Show(_approvalBtn->Label(), Texts::ApprovalText);
    SetUp(_approvalBtn, OpenDialogApproveFriend);
  }
  if (_rejectionBtn) {
    LocalizedText::Show(_rejectionBtn->Label(), Texts::RejectionText);
    SetUp(_rejectionBtn, OpenDialogRejectFriend);
  }
}

void UserScrollItemApprovalWait::SetUp(Button* button, Task<> (*answer)(UserScrollData)) {
  button->AddClickWithAnimation(
      [this, answer] {
        // The row is read at the click, and a click on a view without one is ignored. The flow
        // takes its row by value, so it goes on with the same user even if the view is given
        // another row while a dialog is open.
        if (Row()) answer(*Row()).Forget();
      },
      Se::Ok);
}

Task<> UserScrollItemApprovalWait::OpenDialogApproveFriend(UserScrollData row) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::FriendRequestApprovalText(),
       .Message = Plain(row.Data.UserName) + Texts::AccepTtheFriendRequestText()});
  if (!answer.SelectOK) co_return;

  const auto reply =
      co_await NetworkClientContact::Current().RequestContactRequestApprove(row.Data.CharacterId);
  // FRIEND and NONE both count as success here; another status leads to the failure text.
  const bool isDone =
      reply.Status == EnumContactStatus::FRIEND || reply.Status == EnumContactStatus::NONE;
  co_await OpenOKDialogAsync(
      row, Texts::FriendApprovalText(),
      isDone ? Texts::WeBecameFriendsText() : Texts::FriendRegistrationFailedText());
}

Task<> UserScrollItemApprovalWait::OpenDialogRejectFriend(UserScrollData row) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::FriendRequestRejectText(),
       .Message = Plain(row.Data.UserName) + Texts::RejectTheFriendRequestText(),
       .OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red});
  if (!answer.SelectOK) co_return;

  const auto reply =
      co_await NetworkClientContact::Current().RequestContactRequestDecline(row.Data.CharacterId);
  // Stricter than the approval: only NONE counts, so a reply of FRIEND shows the failure text.
  const bool isDone = reply.Status == EnumContactStatus::NONE;
  co_await OpenOKDialogAsync(
      row, Texts::FriendRequestRejectText(),
      isDone ? Texts::FriendRequestRejectedText() : Texts::FailedToRejectFriendRequestText());
}

}  // namespace Zorvan
