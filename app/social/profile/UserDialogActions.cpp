/*
 * Carries out what the profile's buttons ask for. State changes only after the request behind it
 * has succeeded, so one that throws leaves its flag as it was. Friend, mute, present, gift and
 * room actions close the dialog once carried through, while the fan actions leave it open and
 * redraw their buttons through UpdateFunButtons.
 */
#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/NetworkClientContact.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/contact/ContactApi.h"
#include "app/api/ops/liver/LiverExtensions.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/masterdata/controllers/MasterPresentableItemController.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/room/visit/UserRoomSceneParams.h"
#include "app/social/SocialTexts.h"
#include "app/social/notifications/banner/InAppNotificationItem.h"
#include "app/social/notifications/banner/InAppNotificationUtilities.h"
#include "app/social/profile/UserDialog.h"
#include "app/social/profile/UserReportDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/pickers/DrumrollDialog.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

namespace {

// The picker answers with an index, so this order must match DataStrings in OnClickFunPushButton:
// 0 with notifications, 1 without, 2 to stop being a fan.
enum PushChoice { WithNotifications, NoNotification, Unsubscribe };

// The status is looked at before the code, so FRIEND gives its text whichever code came with it.
// Codes without a case of their own get the general failure text.
std::string FriendRequestAnswer(const ContactRequestResponse& answer) {
  using enum ContactRequestResponseCode;
  // The other one had asked first.
  if (answer.Status == EnumContactStatus::FRIEND) return Texts::WeBecameFriendsText();
  switch (answer.ResponseCode) {
    case SUCCESS:
      return Texts::FriendRequestSentText();
    case FRIEND_MAX_EXCEED:
      return Texts::OpponentFriendRestrictionsText();
    case EXISTED_FRIENDSHIP:
      return Texts::AlreadyFriendsText();
    case DUPLICATE_REQUEST:
      return Texts::AlreadySentAFriendRequestText();
    case FRIEND_REQUEST_MAX_EXCEED:
      return Texts::FriendLimitUnableToSendRequestText();
    default:
      return Texts::FriendRequestFailedText();
  }
}

// Tells a user whom the operator has restricted so.
bool RefuseRestrictedUser() {
  const bool isRestricted = SignedIn::User().IsMute.Value();
  // The message is shown here, so callers only have to stop on true.
  if (isRestricted) OkCancelDialog::ShowMutedDialog();
  return isRestricted;
}

}  // namespace

Task<> UserDialog::OnClickFriendButton() {
  const auto answer =
      co_await NetworkClientContact::Current().RequestContactRequest(_userData.CharacterId);
  // Reached only with an answer; if the request throws, no message appears and the profile stays
  // open. Only the text for FRIEND_REQUEST_MAX_EXCEED is set to size itself.
  co_await OpenTextDialog(
      Texts::FriendRequestText(), FriendRequestAnswer(answer),
      answer.ResponseCode == ContactRequestResponseCode::FRIEND_REQUEST_MAX_EXCEED);
}

Task<> UserDialog::OnClickRemoveFriendButton() {
  const auto question = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::UnFriendText(),
       .Message = Plain(_userData.UserName) + Texts::DoYouWantToRemoveThisFriendText(),
       .OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red});
  // Without OK nothing is sent and the profile stays open.
  if (!question.SelectOK) co_return;
  const auto answer =
      co_await NetworkClientContact::Current().RequestContactDelete(_userData.CharacterId);
  // Judged by the resulting status, not by a response code: only NONE counts as removed.
  co_await OpenTextDialog(Texts::UnFriendText(), answer.Status == EnumContactStatus::NONE
                                                     ? Texts::RemovedTheFriendText()
                                                     : Texts::UnFriendingFailedText());
}

Task<> UserDialog::OpenTextDialog(std::string titleText, std::string bodyText, bool autosize) {
  co_await OkCancelDialog::OpenAsync(
      {.Title = titleText, .Message = bodyText, .OKButtonText = "OK", .AutoSizeMessage = autosize});
  Close();
}

Task<> UserDialog::OnClickRegisterFunButton() {
  // The first call counts also when the second is refused.
  const AtEnd showState([this] { UpdateFunButtons(); });
  co_await NetworkClientLiver::Current().RequestLiverFanSetAsync(_userID);
  _iAmFun = true;
  // Not awaited, so the new number is fetched while the push request is under way.
  ShowFollowersAsync().Forget();
  co_await RequestLiverPushAsync(true);
}

// Opens the picker on the current state. Index 0 turns push on, 1 turns it off, and 2 goes to
// UnregisterFun, which shows no closing message.
Task<> UserDialog::OnClickFunPushButton() {
  const auto choice = co_await DrumrollDialog::OpenAsync(
      {.DataStrings = {Texts::WithNotificationsText(), Texts::NoNotificationText(),
                       Texts::UnsubscribeFromFanText()},
       .SelectedIndex = _isLiverPushOn ? WithNotifications : NoNotification});
  // An unchanged choice sends no request.
  if (!choice.HasChanged) co_return;
  if (choice.SelectedIndex == Unsubscribe) co_return co_await UnregisterFun();

  co_await RequestLiverPushAsync(choice.SelectedIndex == WithNotifications);
  UpdateFunButtons();
  const std::string name = Plain(_userData.UserName);
  // There are three outcomes: push off, push on with stream banners shown, and push on while they
  // aren't, which gets a text of its own. It reads _isLiverPushOn, so it must come after the
  // request has updated it.
  const auto message = !_isLiverPushOn ? Texts::LiveNotificationOffText
                       : InAppNotificationUtilities::TellsOfStreams()
                           ? Texts::LiveNotificationOnText
                           : Texts::LiveNotificationUnheardText;
  co_await OkCancelDialog::OpenAsync(
      {.Title = _isLiverPushOn ? Texts::LiveNotificationOnTitleText()
                               : Texts::LiveNotificationOffTitleText(),
       .Message = message({name}),
       .OKButtonText = "OK"});
}

// The flag and the local settings follow only once the server has accepted; a refusal that throws
// leaves both alone.
Task<> UserDialog::RequestLiverPushAsync(bool isOn) {
  co_await (isOn ? NetworkClientLiver::Current().RequestLiverFunNotificationOnAsync(_userID)
                 : NetworkClientLiver::Current().RequestLiverFunNotificationOffAsync(_userID));
  SetLiverPush(isOn);
}

// Push goes off before the fan entry does. If the second request throws, the user is still a fan
// with push off, and showState draws just that.
Task<> UserDialog::UnregisterFun() {
  const AtEnd showState([this] { UpdateFunButtons(); });
  co_await RequestLiverPushAsync(false);
  co_await NetworkClientLiver::Current().RequestLiverFanUnsetAsync(_userID);
  _iAmFun = false;
  ShowFollowersAsync().Forget();
}

Task<> UserDialog::OnClickMuteButton() {
  // The question carries the life token and so is tied to this dialog, while the mute request
  // below does without.
  const auto question = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = "<line-height=130%><b>" + Plain(_userData.UserName) + "</b>\n" +
                  Texts::MuteItText() + "\n<b><size=28><color=#e93a6b><cspace=-0.07em>" +
                  Texts::ToCancelGoToTheMenuText() + "</cspace></color></size></b></line-height>",
       .OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red},
      LifeToken());
  if (!question.SelectOK) co_return;
  // Once asked for it holds, whatever becomes of this dialog.
  if (!co_await NetworkClientLiver::Current().RequestMuteSetAsync(_userID)) co_return;
  LiveCustomEvent::InvokeMuteUserEvent();
  if (!IsDestroyed()) Close();
}

// Reports go by character id, while the mute request takes _userID.
void UserDialog::OnClickReportButton() { UserReportDialog::Open({_argument.CharacterId}); }

Task<> UserDialog::OnClickPresentButton() {
  // Asked first, so a restricted user sees that message and not the one about the time being over.
  if (RefuseRestrictedUser()) co_return;
  if (!MasterDataManager::Current().PresentableItem->HasOpeningRecord()) {
    co_await OkCancelDialog::OpenAsync(
        {.Message = Texts::PresentTimeoverText(), .OKButtonText = Texts::CloseText()});
    co_return;
  }
  SharedScreen<ItemBoxParam>::Open({.State = ItemBoxState::Present,
                                    .UserID = _argument.CharacterId,
                                    .UserName = _userData.UserName,
                                    .IsFriend = _userData.IsFriend()});
  Close();
}

// Works like the present button, but without an open gift record it returns with no message.
void UserDialog::OnClickGiftButton() {
  if (RefuseRestrictedUser() || !MasterDataManager::Current().LiverGift->HasOpeningRecord()) return;
  SharedScreen<ItemBoxParam>::Open({.State = ItemBoxState::LiverGift,
                                    .UserID = _argument.CharacterId,
                                    .UserName = _userData.UserName,
                                    .IsLiver = _isLiver});
  Close();
}

void UserDialog::OnClickRoomButton() {
  // The dereference relies on UpdateButton, which shows this button only when a room is set.
  const auto& room = *_argument.MyroomJoinableRoom;
  // First, or a question before the room's download would be closed in this dialog's place.
  Close();
  sceneTransition().GoTo(
      std::string(SceneNames::UserRoom),
      std::make_shared<UserRoomSceneParams>(RoomInviteType::Friend, room.OwnerId.Str(),
                                            _userData.UserName, room.RoomId.Str()));
}

Task<> UserDialog::OnClickCheckLocationButton() {
  // Token and user id are copied into the work below, which then doesn't reach back into the
  // dialog for them.
  const CancelToken token = LifeToken();
  const auto liver = co_await NetworkClient::Current().ExecuteClearAsync(
      [userId = _userID, token]() -> Task<Box<LiverDetail>> {
        // The map follows her by this list.
        co_await NetworkClientLiver::Current().RequestLiverListWhereIsStreamingAll(token);
        co_return co_await NetworkClientLiver::Current().RequestLiverGetWithIdAsync(userId, token);
      });
  // Without the performer's details there is nowhere to lead, so the area-closed message takes the
  // place of the navigation view.
  if (!liver) co_return OkCancelDialog::ShowAreaClosedDialog(false);
  InAppNotificationItem::ShowLiverNavigationView(ToLiverListRow(*liver));
}

void UserDialog::OnClickHashTag(const std::string& hashTag) {
  // Without a handler, or when it returns false, the dialog stays open.
  if (_argument.onClickHashTag && _argument.onClickHashTag(hashTag)) Close();
}

}  // namespace Zorvan
