/*
 * Shows a friend request the user has sent and lets them take it back. The cancel button starts a
 * coroutine on a copy of the row: it asks first, sends the cancellation, then reports the end,
 * which also reloads the list.
 */
#include "app/social/rows/UserScrollItemRequest.h"

#include "app/api/facade/NetworkClientContact.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/social/SocialTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/text/Plain.h"

namespace Zorvan {

void UserScrollItemRequest::OnCreate() {
  LocalizedText::Show(_cancelButon->Label(), Texts::CancellationText);
  _buttonSelfPanel->OnTap = [this] { OpenProfile(UserDialogType::NotFriend); };
  _cancelButon->AddClickWithAnimation(
      [this] {
        // Row() is tested at the click, as the view may have no row by then.
        if (Row()) CancelRequestAsync(*Row()).Forget();
      },
      Se::Ok);
}

Task<> UserScrollItemRequest::CancelRequestAsync(UserScrollData row) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::FriendRequestCancelTitleText(),
       .Message = Texts::FriendRequestCancelText({Plain(row.Data.UserName)})});
  // Anything but OK ends here: nothing is sent and the list is not reloaded.
  if (!answer.SelectOK) co_return;

  co_await NetworkClientContact::Current().RequestContactRequestCancelAsync(row.Data.CharacterId);
  co_await OpenOKDialogAsync(row, Texts::FriendRequestCancelCompletionTitleText(),
                             Texts::FriendCancelCompletionText());
}

}  // namespace Zorvan
