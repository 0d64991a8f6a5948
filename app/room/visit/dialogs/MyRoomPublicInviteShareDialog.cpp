/*
 * Gives out a short invite link to the user's active room, either through LINE or through the
 * clipboard. Both buttons await ShortLinkAsync first, which builds the full link and has the
 * server shorten it. Neither closes the dialog, but the user may do so during the request, so the
 * code after it checks for that before touching the dialog.
 */
#include "app/room/visit/dialogs/MyRoomPublicInviteShareDialog.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/room/RoomTexts.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/room/visit/MyRoomPublicInviteUtility.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/input/Input.h"

namespace Zorvan {

void MyRoomPublicInviteShareDialog::Initialize() {
  LocalizedText::Show(_titleText, Texts::InviteFriendsText);
  LocalizedText::Show(_lineShareButton->Label(), Texts::ShareOnLineText);
  LocalizedText::Show(_linkCopyButton->Label(), Texts::CopyLinkText);
  LocalizedText::Show(_closeButton->Label(), Texts::CancelText);

  _lineShareButton->AddClickWithAnimation([this] { ShareOnLineAsync().Forget(); }, Se::Ok);
  _linkCopyButton->AddClickWithAnimation([this] { CopyLinkAsync().Forget(); }, Se::Ok);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

// Static, so it uses nothing of the dialog and can finish after the dialog is gone. No link is
// kept here: each click builds it from the room, name and password of that moment.
Task<std::string> MyRoomPublicInviteShareDialog::ShortLinkAsync() {
  const CharacterData& host = SignedIn::Character();
  return NetworkClientSystem::Current().GetSystemLinkShort(MyRoomPublicInviteUtility::GetInviteLink(
      RoomDataManagerProvider::GetManager<CharacterRoomDataManager>()->ActiveRoomId, host.ID,
      host.Name.Value(), MyRoomPublicInviteUtility::GetRoomPassword(false)));
}

Task<> MyRoomPublicInviteShareDialog::ShareOnLineAsync() {
  const auto outcome = MyRoomPublicInviteUtility::OpenLineApp("", co_await ShortLinkAsync());
  // The message is for the outcome in which the link was copied; other outcomes show nothing here.
  if (outcome == LinkSharing::Outcome::Copied && !IsDestroyed()) _copiedMessage->Show();
}

Task<> MyRoomPublicInviteShareDialog::CopyLinkAsync() {
  const std::string link = co_await ShortLinkAsync();
  // Copying comes before the check, so the link reaches the clipboard even if the dialog was
  // closed meanwhile.
  Input::Current().SetClipboard(link);
  if (!IsDestroyed()) _copiedMessage->Show();
}

}  // namespace Zorvan
