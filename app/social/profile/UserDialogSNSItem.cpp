/*
 * Shows one link as a named button and opens its address once the user has confirmed.
 */
#include "app/social/profile/UserDialogSNSItem.h"

#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/social/SocialTexts.h"
#include "app/social/profile/ExternalLink.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void UserDialogSNSItem::SetData(const CharacterPublicProfileDetailExternalLinks& data) {
  _snsNameText->SetPlainText(data.Name.View());
  // Clearing first keeps a single click handler when SetData runs again on the same item;
  // otherwise a tap would also ask about the earlier link.
  _linkButton->OnClick.RemoveAllListeners();
  // The link is captured by copy, because the button can be clicked long after the reference has
  // gone.
  _linkButton->AddClickWithAnimation([data] { OnClickLinkButton(data).Forget(); }, Se::Ok);
}

float UserDialogSNSItem::Width() const {
  return RectTransform::Of(Owner())->Width();
}

// Static and given its own copy, so the wait for the answer does not depend on the item, which a
// rebuild may destroy meanwhile.
Task<> UserDialogSNSItem::OnClickLinkButton(CharacterPublicProfileDetailExternalLinks data) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::PleaseConfirmText(),
       .Message = "<b>" + Texts::ExternalServicesMoveText() + "</b>",
       .OKButtonText = Texts::MoveDoText(),
       .CancelButtonText = Texts::ReturnText()});
  if (answer.SelectOK) ExternalLink::Open(data.Url.Str());
}

}  // namespace Zorvan
