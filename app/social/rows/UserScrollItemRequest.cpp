#include "app/social/rows/UserScrollItemRequest.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/core/util/StringExtensions.h"
#include "app/text/LocalizeUtil.h"
#include "app/text/LocalizedText.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/text/Plain.h"

namespace Zorvan {

void UserScrollItemRequest::OnCreate() {
  LocalizedText::Show(_cancelButon->Label(), Texts::CancellationText);
  _buttonSelfPanel->OnTap = [this] { OpenProfile(UserDialogType::NotFriend); };
  _cancelButon->AddClickWithAnimation(
      [this] {
        if (Row()) CancelRequestAsync(*Row()).Forget();
      },
      Se::Ok);
}

Task<> UserScrollItemRequest::CancelRequestAsync(UserScrollData row) {
  using LocalizeUtil::GetTextByMasterData;
  const std::string question =
      GetTextByMasterData("FRIEND_REQUEST_CANCEL_TEXT", "{0}へのフレンド申請を\n取り消しますか？");
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = GetTextByMasterData("FRIEND_REQUEST_CANCEL_TITLE", "フレンド申請取消確認"),
       .Message = StringExtensions::Format(question, {Plain(row.Data.UserName)})});
  if (!answer.SelectOK) co_return;

  co_await networkClient().RequestContactRequestCancelAsync(row.Data.CharacterId);
  co_await OpenOKDialogAsync(
      row, GetTextByMasterData("FRIEND_REQUEST_CANCEL_COMPLETION_TITLE", "フレンド申請取消完了"),
      GetTextByMasterData("FRIEND_CANCEL_COMPLETION_TEXT", "フレンド申請を取り消しました。"));
}

}  // namespace Zorvan
