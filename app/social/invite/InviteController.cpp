/*
 * Fills the invitation panel with its texts and wires its two buttons. Both handlers build the
 * personal link and wait for the server's short form of it; then one passes it to the messaging
 * app and the other puts it on the clipboard.
 */
#include "app/social/invite/InviteController.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/social/SocialTexts.h"
#include "app/social/invite/FriendInviteUtility.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/input/Input.h"

namespace Zorvan {

void InviteController::OnCreate() {
  LocalizedText::Show(_friendInvitationText,
                      *_isNewFriendDialog ? Texts::InviteFriendText : Texts::InviteButtonText);
  // The explanation is optional in the layout, unlike the other texts.
  if (_explanationText) LocalizedText::Show(_explanationText, Texts::InviteExplanationText);
  LocalizedText::Show(_lineInviteButton->Label(), Texts::ShareOnLineText);
  LocalizedText::Show(_linkCopyButton->Label(), Texts::CopyLinkText);

  _lineInviteButton->AddClickWithAnimation([this] { OnClickLineInviteButton().Forget(); }, Se::Ok);
  _linkCopyButton->AddClickWithAnimation([this] { OnClickLinkCopyButton().Forget(); }, Se::Ok);
}

Task<> InviteController::OnClickLineInviteButton() {
  const std::string link = co_await NetworkClientSystem::Current().GetSystemLinkShort(
      FriendInviteUtility::GetInviteLink());
  // The messaging app gets the link without a message. If the outcome is a copy instead, the user
  // sees the same confirmation as after the copy button.
  if (FriendInviteUtility::OpenLineApp("", link) == LinkSharing::Outcome::Copied) ShowCopied();
}

Task<> InviteController::OnClickLinkCopyButton() {
  const std::string link = co_await NetworkClientSystem::Current().GetSystemLinkShort(
      FriendInviteUtility::GetInviteLink());
  Input::Current().SetClipboard(link);
  ShowCopied();
}

void InviteController::ShowCopied() {
  // Both handlers arrive here after a wait, during which the panel may have been destroyed.
  if (!IsDestroyed()) _copiedMessage->Show();
}

}  // namespace Zorvan
