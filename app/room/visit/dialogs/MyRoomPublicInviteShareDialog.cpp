#include "app/room/visit/dialogs/MyRoomPublicInviteShareDialog.h"

#include "app/api/facade/NetworkClient.h"
#include "app/core/PlayerDataManager.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/room/visit/MyRoomPublicInviteUtility.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

void MyRoomPublicInviteShareDialog::Initialize() {
  LocalizedText::Show(_titleText, Texts::InviteFriendsText);
  LocalizedText::Show(_lineShareButton->Label(), Texts::ShareOnLineText);
  LocalizedText::Show(_linkCopyButton->Label(), Texts::CopyLinkText);
  LocalizedText::Show(_closeButton->Label(), Texts::CancelText);
  LocalizedText::Show(_copiedText, Texts::CopiedText);

  _lineShareButton->AddClickWithAnimation([] { ShareOnLineAsync().Forget(); }, Se::Ok);
  _linkCopyButton->AddClickWithAnimation([this] { CopyLinkAsync().Forget(); }, Se::Ok);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

Task<std::string> MyRoomPublicInviteShareDialog::ShortLinkAsync() {
  const CharacterData& host = *playerData().User->CharacterData;
  return networkClient().GetSystemLinkShort(MyRoomPublicInviteUtility::GetInviteLink(
      RoomDataManagerProvider::GetManager<CharacterRoomDataManager>()->ActiveRoomId, host.ID,
      host.Name.Value(), MyRoomPublicInviteUtility::GetRoomPassword(false)));
}

Task<> MyRoomPublicInviteShareDialog::ShareOnLineAsync() {
  MyRoomPublicInviteUtility::OpenLineApp("", co_await ShortLinkAsync());
}

Task<> MyRoomPublicInviteShareDialog::CopyLinkAsync() {
  const std::string link = co_await ShortLinkAsync();
  Input::Current().SetClipboard(link);
  if (IsDestroyed()) co_return;

  CanvasGroup* message = _messageDialog->GetOrAdd<CanvasGroup>();
  _messageDialogTween.Stop();
  message->Alpha = 1;
  _messageDialogTween =
      Animate(message, 0.5, [message](float gone) { message->Alpha = 1 - gone; }, {.Delay = 1});
}

}  // namespace Zorvan
