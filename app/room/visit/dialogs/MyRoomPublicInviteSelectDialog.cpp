/*
 * Offers two ways to invite people into the room and closes itself before either goes on. Choosing
 * friends leads to the selection dialog, which receives the invite callback; sharing a link runs
 * the other callback at once.
 */
#include "app/room/visit/dialogs/MyRoomPublicInviteSelectDialog.h"

#include "app/room/RoomTexts.h"
#include "app/room/visit/dialogs/MyRoomPublicInviteFriendSelectDialog.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void MyRoomPublicInviteSelectDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_messageText, Texts::PublishMyRoomFirstInviteSomeoneText);
  LocalizedText::Show(_annotationText, Texts::MyRoomPublicInviteSelectAnnotationText);
  LocalizedText::Show(_inviteFriendButton->Label(), Texts::FriendSelectionText);
  LocalizedText::Show(_inviteShareButton->Label(), Texts::LineLinkShareText);
  LocalizedText::Show(_closeButton->Label(), Texts::CancelText);

  _inviteFriendButton->AddClickWithAnimation(
      [this, invite = argument.OnInviteMyRoom] {
        // The callback is passed on untested, since the selection dialog checks it for being empty
        // before use.
        Close();
        MyRoomPublicInviteFriendSelectDialog::Open({.OnInviteMyRoom = invite});
      },
      Se::Ok);
  _inviteShareButton->AddClickWithAnimation(
      [this, share = argument.OnInviteShareLinkMyRoom] {
        Close();
        // Unlike the friend path, this one ends here, so the empty callback has to be caught here.
        if (share) share();
      },
      Se::Ok);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
}

}  // namespace Zorvan
