/*
 * Draws one link row and hands its taps to the callbacks stored in the row's data, so the item
 * sends no request itself. Opening a link from landscape turns full screen on first, and coming
 * back to the app turns it off.
 */
#include "app/social/ownprofile/SNSLinkEditDialogItem.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceScreen.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

void SNSLinkEditDialogItem::OnCreate() {
  LocalizedText::Show(_deleteButton->Label(), Texts::DeleteText);
  _deleteButton->AddClickWithAnimation([this] { OnClickDeleteButton(); }, Se::Ok);
  _linkButton->AddClickWithAnimation([this] { OnClickLinkButton(); }, Se::Ok);
}

void SNSLinkEditDialogItem::OnUpdateItemData(const Data& data) {
  _snsNameText->SetPlainText(data.ExternalLink.Name.Str());
}

void SNSLinkEditDialogItem::OnClickLinkButton() {
  if (GlobalUIManager::IsScreenLandscape())
    Platform::Current().Device().Screen->SetFullScreen(true);
  // The row is read at the tap, not captured when the buttons are wired.
  Row()->LinkCallback(Row()->ExternalLink.Url.Str());
}

void SNSLinkEditDialogItem::OnClickDeleteButton() {
  Row()->UnsetCallback(Row()->ExternalLink.Id);
}

void SNSLinkEditDialogItem::OnAppPaused(bool paused) {
  if (!paused) Platform::Current().Device().Screen->SetFullScreen(false);
}

}  // namespace Zorvan
