/*
 * Shows the chosen area and users and, once confirmed, sends each user a move command. Initialize
 * copies the users into the list's rows, and DoTransferUser later reads their ids back from there,
 * so what the list holds is what gets moved. TrySendMove decides for each user whether a command
 * goes out, and a single message follows if it was held back for at least one.
 */
#include "app/world/move/transfer/TransferSelectConfirmDialog.h"

#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"
#include "app/world/WorldTexts.h"
#include "app/world/areas/PublicAreaService.h"

namespace Zorvan {

void TransferSelectConfirmDialog::Initialize(const Argument& argument) {
  // Must not be null, as the next lines read the record. Only the pointer is kept, so the record
  // has to outlive the dialog.
  _selectedArea = argument.Area;
  _areaName->SetText(MasterAreaExtensions::LocalizedName(*_selectedArea));
  _areaId->SetText(std::to_string(_selectedArea->Id));
  std::vector<UserInfoScrollItemDataBase> users;
  for (const UserInfoData& user : argument.SelectUserInfoList) {
    users.push_back({.UserName = user.SelectUserName,
                     .UserId = user.SelectUserId,
                     .UserThumbnailAddress = user.SelectUserThumbnailAddress,
                     .HasTick = false});
  }
  _userInfoLoopList->Refill(std::move(users));
  _confirmButton->AddClickWithAnimation({this, &TransferSelectConfirmDialog::DoTransferUser},
                                        Se::Ok);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Back);
  ShowTexts();
  PlaySe(Se::Popup);
}

void TransferSelectConfirmDialog::ShowTexts() {
  LocalizedText::Show(_titleText, Texts::TransferConfirmText);
  LocalizedText::Show(_messageText, Texts::TransferMessageText);
  LocalizedText::Show(_transferTargetText, Texts::TransferTargetText);
  LocalizedText::Show(_transferUserListText, Texts::TransferUserListText);
  LocalizedText::Show(_confirmButton->Label(), Texts::Transfer2Text);
  LocalizedText::Show(_closeButton->Label(), Texts::ReturnText);
}

void TransferSelectConfirmDialog::DoTransferUser() {
  bool hasFailed = false;
  // A refusal does not end the loop. With three users of whom the second has left, the first and
  // third still get their command, and hasFailed ends up true.
  for (const auto& user : _userInfoLoopList->Rows()) hasFailed |= !TrySendMove(user.UserId);
  // This comes before the failure message opens, which would otherwise be closed along with the
  // rest.
  dialogManager().CloseDialogAll();
  if (!hasFailed) return;
  OkCancelDialog::Open({.Title = Texts::TransferFailureText(),
                        .Message = Texts::TheUserDoesNotExistOnThisInstanceText(),
                        .OKButtonText = Texts::CloseText()});
}

// True means that the command was handed over, not that the user has moved.
bool TransferSelectConfirmDialog::TrySendMove(const std::string& userId) const {
  const Ref<LiveSessionManager> session = LiveSessionManager::Instance();
  // Outside a joined session the member list is not asked, and only the chat condition below can
  // refuse.
  if (session->IsAlreadyJoinedSession() && !session->MemberManager().IsMemberExist(userId))
    return false;
  // Without the chat the command reaches nobody but the moderator herself.
  if (!session->Chat().Connected() && userId != SignedIn::User().ID()) return false;
  // The session name is derived from the area id, while the spawn point id is sent as plain
  // digits.
  SendCommandProcessor::Send(
      CommandCodes::GmMove, userId,
      {PublicAreaService::GetMasterAreaAuthSessionName(std::to_string(_selectedArea->Id)),
       std::to_string(_selectedArea->DefaultSpawnPointId)});
  return true;
}

}  // namespace Zorvan
