/*
 * Labels the dialog, lets either button close it with its own flag set, and runs the preview from
 * opening to closing.
 */
#include "app/live/flowerstand/FlowerStandMessageConfirmDialog.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan::UI {

void FlowerStandMessageConfirmDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_titleText, Texts::FlowerStandConfirmText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  LocalizedText::Show(_decideButton->Label(), Texts::FlowerStandSendText);
  _decideButton->AddClickWithAnimation([this] { CloseWith({.selectDecide = true}); }, Se::Ok);
  _backButton->AddClickWithAnimation([this] { CloseWith({.selectBack = true}); }, Se::Close);
  // Loading goes on after this returns, so the dialog doesn't wait for the stand.
  _preview->InitAsync(argument.masterItemId, argument.giftMessageInfo);
  PlaySe(Se::Popup);
}

void FlowerStandMessageConfirmDialog::OnClose() {
  _preview->StopPreview();
  BaseDialog::OnClose();
}

}  // namespace Zorvan::UI
